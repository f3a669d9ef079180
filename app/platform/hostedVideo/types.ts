import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface HostedVideoHandle {
  pause(): void;
}

/** A film in the player of its video site. It starts at once. */
export interface HostedVideoProps {
  videoId: string;
  /** Its name for screen readers. */
  label: string;
  /** The state is `unstarted`, `cued`, `buffering`, `playing`, `paused` or `ended`. */
  onChangeState?: (state: string) => void;
  ref?: Ref<HostedVideoHandle>;
  style?: StyleProp<ViewStyle>;
}
