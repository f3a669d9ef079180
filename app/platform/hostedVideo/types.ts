import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface HostedVideoHandle {
  pause(): void;
}

/** A film of a video site, in the site's own player. It begins at once. */
export interface HostedVideoProps {
  videoId: string;
  /** What screen readers call it. */
  label: string;
  /** Hears `unstarted`, `cued`, `buffering`, `playing`, `paused` or `ended`. */
  onChangeState?: (state: string) => void;
  ref?: Ref<HostedVideoHandle>;
  style?: StyleProp<ViewStyle>;
}
