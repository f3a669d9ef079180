import { StyleSheet, View } from 'react-native';
import { SUBMIT_TYPES } from '@/foundation/tables/activityTables';
import { THEME } from '@/foundation/theme';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Props {
  /** What the main button does. */
  submitType: (typeof SUBMIT_TYPES)[keyof typeof SUBMIT_TYPES];
  onClick: () => unknown;
  onHelp?: () => unknown;
  disabled?: boolean;
}

/** The footer of every exercise. */
export const ExerciseFooter = ({ submitType, onClick, onHelp, disabled }: Props) => (
  <View style={styles.row}>
    <Touchable disabled={disabled} onPress={onHelp} style={styles.help}>
      <Icon name={['Ionicons', 'bulb-outline']} color={THEME.SUB_TEXT} />
      <Text color={THEME.SUB_TEXT}>Help</Text>
    </Touchable>
    <Button
      title={submitType.text}
      colors={[submitType.key === SUBMIT_TYPES.SKIP.key ? THEME.TEXT_NOTE : THEME.LINK]}
      disabled={disabled}
      onPress={onClick}
      style={styles.button}
    />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  help: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingRight: 12 },
  button: { minWidth: 120 },
});
