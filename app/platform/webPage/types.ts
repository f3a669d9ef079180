import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** Where the page is that shows now. */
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
 * An address, or a page that the app has written itself. A link in the latter opens outside the app; `origin` is the
 * address as whose page it counts.
 */
export type PageSource = Readonly<{ uri: string; userAgent?: string }> | Readonly<{ html: string; origin?: string }>;

/**
 * `WebPage` shows a page within the app. A browser lets nobody look into the pages of others: there, those report only
 * that they were loaded, and can only be loaded again.
 */
export interface WebPageProps {
  source: PageSource;
  /** What screen readers call it. */
  label: string;
  /** False where the page stands at its full height. */
  scrolls?: boolean;
  /** Lets sounds and films begin by themselves. */
  plays?: boolean;
  /** Keeps nothing of the page when it is closed, and lets it use the camera: for one that takes answers. */
  isExam?: boolean;
  onLoadStart?: () => void;
  /** How much has come, from 0 to 1. */
  onLoadProgress?: (part: number) => void;
  onLoadEnd?: () => void;
  onStateChange?: (state: PageState) => void;
  /** What a page tells by the function `tellApp`, which all pages of the app's own have. */
  onMessage?: (text: string) => void;
  /** Stands in the page's place when it can't be had. A browser says so itself. */
  failure?: (retry: () => void) => ReactElement;
  ref?: Ref<PageHandle>;
  style?: StyleProp<ViewStyle>;
}
