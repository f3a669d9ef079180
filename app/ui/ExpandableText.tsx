import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Text, type TextProps } from './Text';
import { Touchable } from './Touchable';

interface Props extends TextProps {
  /** The number of lines that are shown at first. */
  numberOfLines: number;
}

/** Shows the beginning of a long text, and the rest after a press. */
export function ExpandableText({ numberOfLines, ...text }: Props) {
  const [isOpen, setOpen] = useState(false);
  const [shown, setShown] = useState(0);
  const [whole, setWhole] = useState(0);
  return (
    <View style={styles.box}>
      <Text
        {...text}
        numberOfLines={isOpen ? undefined : numberOfLines}
        onLayout={({ nativeEvent }) => setShown(nativeEvent.layout.height)}
      />
      {!isOpen && (
        <View aria-hidden style={styles.measure}>
          <Text
            {...text}
            role={undefined}
            onPress={undefined}
            onLayout={({ nativeEvent }) => setWhole(nativeEvent.layout.height)}
          />
        </View>
      )}
      {!isOpen && whole > shown + 1 && (
        <Touchable hitSlop={12} onPress={() => setOpen(true)} style={styles.more}>
          <Text kind="label" color={THEME.SUB_TEXT}>
            {strings('more')}
          </Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  measure: { position: 'absolute', left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
  more: { alignSelf: 'flex-start' },
});
