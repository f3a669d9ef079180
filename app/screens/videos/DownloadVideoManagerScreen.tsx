/*
 * Lists the stored videos, plays them and lets the user share or remove one. The list is read from
 * the file cache when the page opens and again after a removal, so the cache stays the source of
 * what is shown. One action sheet serves all the rows: a row's button first notes its video, then
 * opens the sheet, and the chosen entry acts on the noted video.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logFailure } from '@/foundation/log';
import { SURFACES } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { listVideos, removeVideo } from '@/services/fileCache';
import { ActionSheet } from '@/ui/ActionSheet';
import { playingTime } from '@/ui/audio/playingTime';
import type { SheetHandle } from '@/ui/BottomSheet';
import { IconButton } from '@/ui/Button';
import { EmptyState } from '@/ui/EmptyState';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { InlineVideoPlayer } from '@/ui/InlineVideoPlayer';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { shareToFiles } from '@/services/share';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { shownName } from './shownName';

/**
 * Derived from what the cache returns, so the type follows any change there.
 */
type DownloadedVideo = Awaited<ReturnType<typeof listVideos>>[number];

/**
 * The keys are what the handler below compares, so a changed key needs a change there too.
 */
const entries = [
  { key: 1, text: 'Share' },
  { key: 2, text: 'Remove' },
  { key: 3, text: 'Cancel' },
];

/** The videos that are stored on this device. */
export default function DownloadVideoManagerScreen() {
  const { goBack, push } = useAppNavigation();
  // Names serve as the list keys, so two stored videos must not share one.
  const [videos, setVideos] = useState<readonly DownloadedVideo[]>([]);
  const menu = useRef<SheetHandle>(null);
  // A ref is enough, since nothing on the page is drawn from it. It must be set before the sheet
  // opens.
  const chosen = useRef<DownloadedVideo>(undefined);
  const getLocalVideo = async () => setVideos(await listVideos());
  const reading = useLoad('downloaded videos', getLocalVideo);

  // The list is read again only once the removal has succeeded. If either step fails, the error is
  // logged and the rows stay as they were.
  const remove = (path: string) =>
    removeVideo(path)
      .then(getLocalVideo)
      .catch((error) => logFailure('video', error));
  function act({ key }: { key: number }) {
    const video = chosen.current;
    // Nothing is noted until a row's button has been pressed.
    if (!video) return;
    // Sharing uses the stored name, while the question below shows the readable one.
    if (key === 1) return void shareToFiles(video.path, video.name);
    // Removal hangs on the OK button alone, so the file is untouched until the user confirms.
    const buttons = [
      { text: 'Cancel', style: 'cancel' as const },
      { text: 'OK', onPress: () => void remove(video.path) },
    ];
    alert('Are you sure to remove?', shownName(video.name), buttons, { cancelable: false });
  }

  return (
    <Page scrolls={false} bar={<GradientHeaderBar title="Download" onBack={goBack} />}>
      <List
        loading={reading.loading}
        rows={videos}
        keyOf={({ name }) => name}
        renderRow={(video) => (
          <DownloadedVideoRow
            video={video}
            onPlayVideoAndroid={(uri) => push('ANDROID_VIDEOS_SCREEN', { uri })}
            onMore={() => {
              chosen.current = video;
              menu.current?.open();
            }}
          />
        )}
        empty={<EmptyState title="Download Video" note="There's no video, please download a video to watch offline." />}
      />
      <ActionSheet modalRef={menu} label={strings('more')} entries={entries} onChoose={act} />
    </Page>
  );
}

interface RowProps {
  video: DownloadedVideo;
  onPlayVideoAndroid: (uri: string) => void;
  onMore: () => void;
}

/**
 * Each row keeps its own length, which is not part of the stored record.
 */
function DownloadedVideoRow({ video, onPlayVideoAndroid, onMore }: RowProps) {
  // The length stays 0 until the player has loaded the file. A film of 3725 seconds then passes
  // 125 on to be formatted, as 3600 is taken off.
  const [seconds, setSeconds] = useState(0);
  return (
    <View style={styles.card}>
      <InlineVideoPlayer
        downloadUrl={video.path}
        onPress={onPlayVideoAndroid}
        onLoad={({ duration }) => setSeconds(duration)}
      />
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text kind="strong">{shownName(video.name)}</Text>
          {/* Without the hours. */}
          <Text kind="note">{playingTime(seconds % 3600)}</Text>
        </View>
        <IconButton icon="more-vertical" label={strings('more')} onPress={onMore} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...SURFACES.card, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  texts: { flex: 1 },
});
