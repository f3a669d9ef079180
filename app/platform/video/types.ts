import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface VideoHandle {
  /** Plays the film in full screen until the person closes it. */
  openFullScreen(): void;
}

export interface VideoProps {
  address: string;
  /** Plays at once, with the system's controls. Otherwise only the first picture is shown. */
  plays?: boolean;
  fit?: 'cover' | 'contain';
  /** Its name for screen readers. */
  label?: string;
  /** The person closed the full screen of the player. */
  onLeaveFullScreen?: () => void;
  onLoad?: (film: { readonly duration: number }) => void;
  onError?: (error: unknown) => void;
  ref?: Ref<VideoHandle>;
  style?: StyleProp<ViewStyle>;
}
