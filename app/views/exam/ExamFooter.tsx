import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Button, IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { useBottomRoom } from '@/ui/Page';
import type { SectionViewProps } from './types';

interface Props extends Pick<SectionViewProps, 'isLastSection' | 'onSubmit'> {
  onMove: SectionViewProps['onMoveQuestion'];
  /** The text of the last button, if it is not "Submit". */
  text?: string;
}

/** Buttons to the next and former section. In the last section, one ends the exam. */
export const ExamFooter = ({ isLastSection, text, onMove, onSubmit }: Props) => (
  <View style={[styles.bar, { paddingBottom: useBottomRoom() + 8 }]}>
    <View style={styles.row}>
      <IconButton
        icon={['Ionicons', 'arrow-back-circle-outline']}
        size={38}
        color={ACCENT}
        label={strings('previous')}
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
  </View>
);

const styles = StyleSheet.create({
  bar: { paddingTop: 8, backgroundColor: THEME.WHITE, borderTopWidth: 1, borderColor: THEME.BORDER_COLOR },
  row: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  grow: { flex: 1 },
});
