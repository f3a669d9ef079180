import { useState } from 'react';
import { Animated, type LayoutChangeEvent, Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '../Button';
import { PhoneBar } from '../PhoneBar';
import { Picture } from '../Picture';
import { Text } from '../Text';
import { createGestures } from './gestures';
import { useKeys } from './useKeys';

interface Props {
  pictures: readonly string[];
  /** The picture that is shown first. */
  index?: number;
  onClose: () => void;
}

/** Shows pictures in full screen. They can be enlarged and swiped. */
export function ImageViewer({ pictures, index: first = 0, onClose }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const [index, setIndex] = useState(first);
  const [width, setWidth] = useState(0);
  // The first picture is loaded alone: on a slow connection all at once would take as long as the last.
  const [hasFirst, setHasFirst] = useState(false);
  const [gestures] = useState(() => createGestures(pictures.length, first, setIndex));
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    gestures.setFrame(layout);
    setWidth(layout.width);
  };
  const wheel: object = { onWheel: ({ deltaY }: { deltaY: number }) => gestures.wheel(deltaY) };
  const { row, scale, x, y, turn, panHandlers } = gestures;
  useKeys({ Escape: onClose, ArrowLeft: () => turn(-1), ArrowRight: () => turn(1) });
  return (
    <View style={styles.window} onLayout={onLayout}>
      <PhoneBar look="white" />
      <View style={[StyleSheet.absoluteFill, ownTouches]} {...panHandlers} {...wheel}>
        <Animated.View style={[styles.row, { transform: [{ translateX: row }] }]}>
          {pictures.map((address, at) => (
            <Animated.View
              key={at}
              aria-hidden={at !== index}
              style={[{ width }, at === index && { transform: [{ translateX: x }, { translateY: y }, { scale }] }]}
            >
              {width > 0 && Math.abs(at - index) < 2 && (
                <Picture
                  source={at === index || hasFirst ? address : undefined}
                  onLoad={() => setHasFirst(true)}
                  onError={() => setHasFirst(true)}
                  label={`${strings('photo')} ${at + 1}`}
                  fit="contain"
                  width="100%"
                  height="100%"
                  style={styles.picture}
                />
              )}
            </Animated.View>
          ))}
        </Animated.View>
      </View>
      <View style={[styles.bar, { top }]}>
        <IconButton icon="x" label={strings('close')} color={THEME.WHITE} style={styles.button} onPress={onClose} />
        {pictures.length > 1 && (
          <Text kind="strong" color={THEME.WHITE} style={styles.count}>
            {`${index + 1} / ${pictures.length}`}
          </Text>
        )}
      </View>
      {pictures.length > 1 && (
        <View style={[styles.bar, { bottom: bottom + 12 }]}>
          <IconButton
            icon="chevron-left"
            label={strings('previous')}
            color={THEME.WHITE}
            disabled={index === 0}
            style={styles.button}
            onPress={() => turn(-1)}
          />
          <IconButton
            icon="chevron-right"
            label={strings('next')}
            color={THEME.WHITE}
            disabled={index === pictures.length - 1}
            style={styles.button}
            onPress={() => turn(1)}
          />
        </View>
      )}
    </View>
  );
}

/** Otherwise the browser would enlarge the whole page, and select the picture at a double click. */
const ownTouches: object | false = Platform.OS === 'web' && { touchAction: 'none', userSelect: 'none' };

const styles = StyleSheet.create({
  window: { flex: 1, overflow: 'hidden', backgroundColor: '#000000' },
  // Otherwise the browser would start to drag the picture away as a file.
  row: { flex: 1, flexDirection: 'row', pointerEvents: 'none' },
  picture: { backgroundColor: 'transparent' },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 12,
    pointerEvents: 'box-none',
  },
  button: { backgroundColor: 'rgba(255,255,255,.16)' },
  count: { paddingHorizontal: 10 },
});
