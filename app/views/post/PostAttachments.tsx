/*
 * Turns the files of a post into sound players, video players and document tiles. Each component
 * maps the list it is given, so the caller must sort the files by kind first, and an empty list
 * draws nothing. Sounds and documents also react to a document being opened, by laying a loading
 * sign over themselves.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { DiscussionFile } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { ACCENT } from '@/ui/accent';
import { AudioPlayer } from '@/ui/AudioPlayer';
import { Covered } from '@/ui/Covered';
import { Icon } from '@/ui/Icon';
import { InlineVideoPlayer } from '@/ui/InlineVideoPlayer';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { SideScroller } from '@/ui/SideScroller';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { nameOf } from './files';

interface Props {
  /**
   * The keys must differ within one list, since React tells the players and tiles apart by them.
   */
  files: readonly DiscussionFile[];
  /** A document is being opened, so no other one can be. */
  previewing?: boolean;
}

/**
 * The sign covers every player in the list, as nothing here says which file is being opened. A
 * caller that wants it on fewer players has to decide that before passing previewing.
 */
export const PostSounds = ({ files, previewing }: Props) =>
  files.map((file) => (
    <Covered key={file.key} by={previewing && <LoadingOverlay size="small" />} style={null}>
      <AudioPlayer noShadow url={file.downloadUrl} filename={nameOf(file)} />
    </Covered>
  ));

export const PostVideos = ({ files, onPlay }: Props & { onPlay: (address: string) => void }) =>
  files.map(({ key, downloadUrl }) => (
    <View key={key} style={styles.video}>
      <InlineVideoPlayer downloadUrl={downloadUrl} onPress={onPlay} />
    </View>
  ));

/** A single document takes the whole width, several are in a row. */
export function PostDocuments({ files, previewing, onOpen }: Props & { onOpen: (file: DiscussionFile) => unknown }) {
  // Read through a hook, so the tiles get a new width when the window is resized or turned.
  const { width } = useWindowDimensions();
  // With several files a tile is half the window wide, but at most 320: a window of 400 gives 200,
  // one of 800 gives 320. While one document opens, all tiles are disabled, which keeps a second
  // press from starting another.
  const tiles = files.map((file) => (
    <Touchable
      key={file.key}
      disabled={previewing}
      onPress={() => onOpen(file)}
      style={({ hovered }) => [
        styles.tile,
        files.length > 1 && { width: Math.min(width / 2, 320) },
        hovered && styles.hovered,
      ]}
    >
      <Icon name="file-text" size={24} color={ACCENT} />
      <View style={styles.texts}>
        <Text kind="strong" numberOfLines={2}>
          {file.name ?? nameOf(file)}
        </Text>
        <Text kind="note" numberOfLines={1}>
          {file.fileType}
        </Text>
      </View>
      {previewing && <LoadingOverlay size="small" />}
    </Touchable>
  ));
  // An empty list also takes the second branch and renders as an empty array, without leaving a
  // scroller behind.
  return files.length > 1 ? (
    <SideScroller style={styles.scroll} contentContainerStyle={styles.row}>
      {tiles}
    </SideScroller>
  ) : (
    tiles
  );
}

/**
 * The scroller's margin of -14 and the row's padding of 14 belong together. The first tile stays
 * in line with the rest of the card, while tiles can slide right up to its edge.
 */
const styles = StyleSheet.create({
  video: { borderRadius: THEME.CARD_RADIUS, overflow: 'hidden' },
  // Up to the edges of the card.
  scroll: { marginHorizontal: -14 },
  row: { gap: 12, paddingHorizontal: 14 },
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    padding: 12,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.BACKGROUND_INPUT,
    overflow: 'hidden',
  },
  hovered: { backgroundColor: THEME.BACKGROUND },
  texts: { flex: 1 },
});
