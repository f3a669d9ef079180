import { useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { getKhmerMonth } from '@/foundation/formatUtils';
import { THEME } from '@/foundation/theme';
import { ACCENT } from '@/ui/accent';
import { ChoiceGroup } from '@/ui/ChoiceGroup';
import { SideScroller } from '@/ui/SideScroller';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

const WIDTH = 96;

interface Props {
  /** The English names of the months. */
  months: readonly string[];
  selected: number;
  onSelect: (month: number) => void;
}

export function MonthStrip({ months, selected, onSelect }: Props) {
  const strip = useRef<ScrollView>(null);
  const first = useRef(selected);
  // Waits until the page is there: before that, the strip has no width and can't scroll.
  useEffect(() => {
    const shown = setTimeout(() => strip.current?.scrollTo({ x: (first.current - 1) * WIDTH }), 400);
    return () => clearTimeout(shown);
  }, []);
  return (
    <SideScroller ref={strip} showsHorizontalScrollIndicator={false}>
      <ChoiceGroup role="tablist" style={styles.months}>
        {months.map((month, index) => (
          <Touchable
            key={month}
            role="tab"
            aria-selected={index === selected}
            onPress={() => onSelect(index)}
            style={styles.month}
          >
            {index === selected && <View style={styles.dot} />}
            <Text kind="strong" color={index === selected ? ACCENT : THEME.SUB_TEXT}>
              {getKhmerMonth(month).trim()}
            </Text>
          </Touchable>
        ))}
      </ChoiceGroup>
    </SideScroller>
  );
}

const styles = StyleSheet.create({
  months: { flexDirection: 'row' },
  month: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, width: WIDTH, minHeight: 44 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: ACCENT },
});
