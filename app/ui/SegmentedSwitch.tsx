import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { ACCENT } from './accent';
import { ChoiceGroup } from './ChoiceGroup';
import { Text } from './Text';
import { Touchable } from './Touchable';

interface Props<Value> {
  options: readonly Readonly<{ label: string; value: Value }>[];
  selected: Value;
  onChange: (value: Value) => unknown;
}

/** Chooses one of a few views of the same data. */
export const SegmentedSwitch = <Value extends string | number>({ options, selected, onChange }: Props<Value>) => (
  <ChoiceGroup role="radiogroup" style={styles.switch}>
    {options.map(({ label, value }) => {
      const isSelected = value === selected;
      return (
        <Touchable
          key={value}
          role="radio"
          aria-checked={isSelected}
          onPress={() => void onChange(value)}
          style={[styles.option, isSelected && styles.selected]}
        >
          <Text caption kind="strong" numberOfLines={1} color={isSelected ? THEME.WHITE : THEME.SUB_TEXT}>
            {label}
          </Text>
        </Touchable>
      );
    })}
  </ChoiceGroup>
);

const styles = StyleSheet.create({
  switch: { flexDirection: 'row', padding: 3, borderRadius: 25, backgroundColor: THEME.WHITE },
  option: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  selected: { backgroundColor: ACCENT },
});
