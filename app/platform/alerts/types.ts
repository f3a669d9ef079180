export interface AlertButton {
  readonly text: string;
  readonly onPress?: () => void;
  readonly style?: 'default' | 'cancel' | 'destructive';
}

/**
 * Shows a message that must be answered before anything else. Without buttons it gets an OK. A cancelable one also
 * closes by Escape, Back or a press beside it, which counts as its cancel button. `until` withdraws it, but not on
 * phones, whose systems keep it.
 */
export type ShowAlert = (
  title: string,
  text?: string,
  buttons?: readonly AlertButton[],
  options?: { readonly cancelable?: boolean; readonly until?: AbortSignal },
) => void;

export interface OpenAlert {
  readonly id: number;
  readonly title: string;
  readonly text: string;
  readonly buttons: readonly AlertButton[];
  readonly cancelable: boolean;
}

/** The alerts that the app draws itself, where the system has none. */
export interface AlertQueue {
  /** The alert to show now. */
  current(): OpenAlert | undefined;
  /** Closes it and shows the next. Without a button, its cancel button counts as pressed. */
  close(alert: OpenAlert, button?: AlertButton): void;
  /** Drops the waiting alerts after a sign-out, but for those that leave no choice. */
  clear(): void;
  subscribe(listener: () => void): () => void;
}
