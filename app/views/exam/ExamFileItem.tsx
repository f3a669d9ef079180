/*
 * Draws one attached file of an exam by its type. A picture fills a touchable frame and leaves
 * opening to the caller's `onImage`; anything else becomes a row with name and size that opens the
 * file itself through `useQuestionFile`. `sizeText` makes the size readable.
 */
import { StyleSheet, View } from 'react-native';
import type { AttachedFile, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT, HOVERED } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { Picture } from '@/ui/Picture';
import { useQuestionFile } from '@/ui/QuestionContent';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { usePdfRoute } from './useExam';

const UNITS = ['Bytes', 'KB', 'MB', 'GB', 'TB'];

/** "512 Bytes", "1.5 MB" */
export function sizeText(size: Maybe<number>): string {
  // Null, undefined and 0 all end here, which also keeps 0 out of the logarithm below.
  if (!size) return 'n/a';
  // The power of 1024 picks the unit: 1536 gives 1.58, so step 1 and "1.5 KB". Sizes beyond the
  // last unit stay in TB.
  const step = Math.min(Math.floor(Math.log(size) / Math.log(1024)), UNITS.length - 1);
  return `${step ? (size / 1024 ** step).toFixed(1) : size} ${UNITS[step]}`;
}

interface Props {
  file: AttachedFile;
  onImage: () => void;
  /** For a picture with details that the questions are about. */
  isLarge?: boolean;
}

/** A file of a section or a question: a picture, or a row that opens a PDF. */
export function ExamFileItem({ file, onImage, isLarge }: Props) {
  // The row is a component of its own, so its hooks run only for files that are not pictures.
  if (file.type !== 'image') return <FileRow file={file} />;
  return (
    <Touchable
      aria-label={file.name ?? strings('photo')}
      onPress={onImage}
      style={[styles.photo, isLarge && styles.large]}
    >
      <Picture source={file.downloadUrl} fit="contain" style={StyleSheet.absoluteFill} />
    </Touchable>
  );
}

function FileRow({ file }: { file: AttachedFile }) {
  const { opening, open } = useQuestionFile(file, usePdfRoute());
  // `opening` disables the row, so a second touch can't open the file again meanwhile.
  return (
    <Touchable disabled={opening} onPress={open} style={({ hovered }) => [styles.row, hovered && HOVERED]}>
      <Icon name="file-text" color={ACCENT} />
      <View style={styles.texts}>
        <Text kind="strong" numberOfLines={1} ellipsizeMode="middle">
          {file.name}
        </Text>
        <Text kind="note">{sizeText(file.fileSize)}</Text>
      </View>
      <Text kind="label" color={ACCENT}>
        Preview
      </Text>
      {opening && <LoadingOverlay size="small" />}
    </Touchable>
  );
}

/**
 * `large` comes after `photo` and overrides its fixed height: 300 wide gives 200 high, and from
 * 480 wide on the limit of 320 holds.
 */
const styles = StyleSheet.create({
  photo: { height: 150, borderRadius: THEME.RADIUS, backgroundColor: THEME.WHITE, overflow: 'hidden' },
  large: { height: 'auto', aspectRatio: 1.5, maxHeight: 320 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: THEME.BORDER_LIGHT_COLOR,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
    overflow: 'hidden',
  },
  texts: { flex: 1 },
});
