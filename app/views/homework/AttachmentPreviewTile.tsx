/*
 * Draws a file as one tile that can be pressed to preview it. The tile keeps no state: while the
 * parent sets `preview`, an overlay covers the tile and further presses are blocked.
 */
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { ACCENT, HOVERED } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Props {
  /**
   * A name longer than two lines is cut in the middle, so its ending, such as ".pdf", can still be
   * read.
   */
  fileName: string;
  /** A file is being opened. */
  preview: boolean;
  /**
   * Nothing here waits for a promise that it returns, so the parent has to set and clear `preview`
   * itself.
   */
  previewFile: () => unknown;
}

/** The file that belongs to a work. */
export const AttachmentPreviewTile = ({ fileName, preview, previewFile }: Props) => (
  <Touchable disabled={preview} onPress={previewFile} style={({ hovered }) => [styles.tile, hovered && HOVERED]}>
    <Icon name="file-text" size={40} color={ACCENT} />
    <View style={styles.texts}>
      <Text kind="strong" numberOfLines={2} ellipsizeMode="middle">
        {fileName}
      </Text>
      <View style={styles.row}>
        <Icon name="eye" size={16} color={THEME.SUB_TEXT} />
        <Text kind="note">Preview</Text>
      </View>
    </View>
    {preview && <LoadingOverlay />}
  </Touchable>
);

/**
 * Hiding the overflow keeps the loading overlay within the rounded corners.
 */
const styles = StyleSheet.create({
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderWidth: 1,
    borderColor: THEME.BORDER_LIGHT_COLOR,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
    overflow: 'hidden',
  },
  texts: { flex: 1, gap: 2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
