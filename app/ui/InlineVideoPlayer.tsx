import type { Ref } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { logFailure } from '@/foundation/log';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Video, type VideoHandle, type VideoProps } from '@/platform/video';
import { Icon } from './Icon';
import { Touchable } from './Touchable';
import { useCombineRef } from './useCombineRef';
import { useTries } from './useTries';

interface Props extends Pick<VideoProps, 'onLoad'> {
  downloadUrl: string;
  /** On Android, the film is played by a page of its own, which this has to open. */
  onPress?: (downloadUrl: string) => void;
  videoRef?: Ref<VideoHandle>;
}

/** Shows the first picture of a film. A press plays the film in full screen. */
export function InlineVideoPlayer({ downloadUrl, onPress, onLoad, videoRef }: Props) {
  const film = useCombineRef(videoRef);
  const { hasFailed, fail } = useTries(downloadUrl, false);
  const open = () => (Platform.OS === 'android' ? onPress?.(downloadUrl) : film.current?.openFullScreen());
  return (
    <View style={styles.box}>
      {!hasFailed && (
        <Video
          ref={film}
          address={downloadUrl}
          fit="cover"
          onLoad={onLoad}
          onError={(error) => {
            logFailure('video', error);
            fail();
          }}
          style={StyleSheet.absoluteFill}
        />
      )}
      <Touchable aria-label={strings('playVideo')} onPress={open} style={styles.shade}>
        <Icon name="play" size={2 * THEME.FONT_H1} color="rgba(255,255,255,.5)" />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', aspectRatio: 16 / 9, overflow: 'hidden', backgroundColor: '#000' },
  shade: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,.2)',
  },
});
