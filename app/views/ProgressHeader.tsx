import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';

interface Props {
  onBack: () => unknown;
  disabled?: boolean;
  /** Shown in a circle. */
  picture: ReactNode;
  title: Maybe<string>;
  /** A second line. */
  note?: string;
  /** The part that is done, from 0 to 1, and its name for screen readers. */
  progress: number;
  label: string;
  /** Buttons at the right. */
  children?: ReactNode;
}

/** The header of a page with several steps: a title and the progress. */
export const ProgressHeader = ({ onBack, disabled, picture, title, note, progress, label, children }: Props) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
    <View style={styles.row}>
      <IconButton icon="chevron-left" label={strings('back')} size={28} disabled={disabled} onPress={onBack} />
      <View style={styles.picture}>{picture}</View>
      <View style={styles.titles}>
        <Text caption kind="strong" role="heading" numberOfLines={1}>
          {title}
        </Text>
        {note !== undefined && (
          <Text caption kind="note" numberOfLines={1}>
            {note}
          </Text>
        )}
      </View>
      {children}
    </View>
    <View role="progressbar" aria-label={label} aria-valuenow={Math.round(progress * 100)} style={styles.track}>
      <View style={[styles.done, { width: `${progress * 100}%` }]} />
    </View>
  </SafeAreaContainer>
);

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE },
  row: { ...column, flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 56, paddingHorizontal: 6 },
  picture: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    overflow: 'hidden',
    backgroundColor: THEME.BACKGROUND_PRIMARY,
  },
  titles: { flex: 1, marginLeft: 8 },
  track: { height: 5, backgroundColor: THEME.ACTIVE_BACKGROUND },
  done: { height: 5, backgroundColor: THEME.PROGRESS },
});
