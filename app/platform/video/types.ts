import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface VideoHandle {
  /** Plays the film over the whole screen, until its viewer comes back. */
  openFullScreen(): void;
}

export interface VideoProps {
  address: string;
  /** Plays at once, with the system's own controls. Else the film is a picture of its beginning. */
  plays?: boolean;
  fit?: 'cover' | 'contain';
  /** What screen readers call it. */
  label?: string;
  /** The person left the player's own full screen. */
  onLeaveFullScreen?: () => void;
  onLoad?: (film: { readonly duration: number }) => void;
  onError?: (error: unknown) => void;
  ref?: Ref<VideoHandle>;
  style?: StyleProp<ViewStyle>;
}
