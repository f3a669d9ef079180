import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** The page that is shown now. */
export interface PageState {
  readonly url: string;
  readonly loading: boolean;
  readonly canGoBack: boolean;
  readonly canGoForward: boolean;
}

export interface PageHandle {
  goBack(): void;
  goForward(): void;
  reload(): void;
  /** Runs a script in the page. */
  run(script: string): void;
}

/**
 * An address, or a page that the app has written itself. Links in such a page open outside the app; `origin` is the
 * address that it pretends to come from.
 */
export type PageSource = Readonly<{ uri: string; userAgent?: string }> | Readonly<{ html: string; origin?: string }>;

/**
 * A page within the app. In the browser, pages of other sites only tell that they were loaded, and can only be loaded
 * again.
 */
export interface WebPageProps {
  source: PageSource;
  /** Its name for screen readers. */
  label: string;
  /** False for a page that is shown in full height. */
  scrolls?: boolean;
  /** Lets sounds and films start by themselves. */
  plays?: boolean;
  /** For a page that takes answers: it may use the camera, and nothing of it is kept after it is closed. */
  isExam?: boolean;
  onLoadStart?: () => void;
  /** The part that is loaded, from 0 to 1. */
  onLoadProgress?: (part: number) => void;
  onLoadEnd?: () => void;
  onStateChange?: (state: PageState) => void;
  /** Gets the texts that a page sends by `tellApp`. Only pages that the app has written have this function. */
  onMessage?: (text: string) => void;
  /** Shown until the page is there. */
  loader?: ReactElement;
  /** Shown when the page can't be loaded. */
  failure?: (retry: () => void) => ReactElement;
  ref?: Ref<PageHandle>;
  style?: StyleProp<ViewStyle>;
}
