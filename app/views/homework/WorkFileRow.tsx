/*
 * Shows a file as a row with a name that opens it and, if wanted, a button that removes it. The
 * row keeps no state, so the parent says whether the file is being opened and whether it can be
 * touched.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { fileSize } from '@/foundation/commonUtils';
import type { WorkFile } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Props {
  /**
   * With a `uri` the size is in `size`, otherwise in `fileSize`; the `in` check tells the two
   * shapes apart.
   */
  file: WorkFile;
  /** Shows the size of the file. */
  isSized?: boolean;
  /**
   * Puts a spinner in place of the icon and blocks a second opening.
   */
  opening: boolean;
  /**
   * Blocks only the opening. To take the remove button away, leave out `onRemove`.
   */
  disabled: boolean;
  onOpen: () => unknown;
  /**
   * The label of its button contains the file name, so that the buttons of several rows can be
   * told apart by a screen reader.
   */
  onRemove?: () => void;
}

/** A file of a submission. */
export const WorkFileRow = ({ file, isSized, opening, disabled, onOpen, onRemove }: Props) => (
  <View style={styles.row}>
    <Touchable
      aria-label={file.name}
      disabled={disabled || opening}
      onPress={onOpen}
      style={({ hovered }) => [styles.file, hovered && styles.hovered]}
    >
      {opening ? <ActivityIndicator size="small" color={ACCENT} /> : <Icon name="file" size={20} color={ACCENT} />}
      <Text numberOfLines={1} ellipsizeMode="middle" style={styles.name}>
        {file.name}
      </Text>
      {isSized && <Text kind="note">{fileSize('uri' in file ? file.size : file.fileSize)}</Text>}
    </Touchable>
    {onRemove && (
      <IconButton icon="x" label={`${strings('remove')} ${file.name}`} color={THEME.RED} onPress={onRemove} />
    )}
  </View>
);

/**
 * The name takes the free width and is cut in the middle, which leaves room for the size and the
 * remove button.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.BACKGROUND_INPUT,
  },
  file: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingHorizontal: 14,
    borderRadius: THEME.CARD_RADIUS,
  },
  hovered: { backgroundColor: THEME.BACKGROUND_BUTTON },
  name: { flex: 1 },
});
