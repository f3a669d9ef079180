import { StyleSheet, View } from 'react-native';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Button, IconButton } from '@/ui/Button';

interface Props {
  isFirstSection: boolean;
  isLastSection: boolean;
  onMove: (to: 'prev' | 'next') => void;
  onSubmit: () => void;
  /** The text of the last button, if it is not "Submit". */
  text?: string;
}

/** Buttons to the next and former section. In the last section, one ends the exam. */
export const ExamFooter = ({ isFirstSection, isLastSection, text, onMove, onSubmit }: Props) => (
  <View style={styles.row}>
    <IconButton
      icon={['Ionicons', 'arrow-back-circle-outline']}
      size={38}
      color={ACCENT}
      label={strings('previous')}
      disabled={isFirstSection}
      onPress={() => onMove('prev')}
    />
    <IconButton
      icon={['Ionicons', 'arrow-forward-circle']}
      size={38}
      color={ACCENT}
      label={strings('next')}
      onPress={() => onMove('next')}
    />
    <View style={styles.grow} />
    {isLastSection && <Button title={text || strings('submit')} onPress={onSubmit} />}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48 },
  grow: { flex: 1 },
});
