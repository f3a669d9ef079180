/*
 * Shows one announcement with its pictures, names, date, video and text, or what stands in for it.
 * The item alone decides which: an object is shown in full, null gives the empty state, and
 * undefined gives a placeholder inside Awaited, which receives the state of reading. Both the
 * title and the body depend on that same distinction, so null and undefined must not be mixed up.
 */
import { StyleSheet, View } from 'react-native';
import { textIn, toCalendar } from '@/foundation/formatUtils';
import type { Announcement } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Awaited } from '@/ui/Awaited';
import { EmptyState } from '@/ui/EmptyState';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Page } from '@/ui/Page';
import { ItemPlaceholder } from '@/ui/placeholders/ItemPlaceholder';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import type { Reading } from '@/ui/useLoad';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';
import { picturesOf } from './picturesOf';

interface Props {
  language: Language;
  /** Undefined until it is known, and null if the school has no such announcement. */
  item?: Announcement | null;
  /**
   * Used while the item is undefined; once it is known, a later change in reading does not replace
   * the content.
   */
  reading: Reading;
  onPicture: () => void;
  onBack: () => void;
}

/** A whole announcement or piece of news. */
export const ViewAnnouncementView = ({ language, item, reading, onPicture, onBack }: Props) => {
  // While the item is unknown the title stays empty, so the bar does not claim too early that
  // there is no content.
  const title = item ? textIn(language, item) : item === null ? strings('noContent') : '';
  return (
    <Page bar={<GradientHeaderBar title={title} language={language} onBack={onBack} />}>
      {item && <Item item={item} language={language} onPicture={onPicture} />}
      {item === null && <EmptyState />}
      {item === undefined && (
        <Awaited {...reading}>
          <ItemPlaceholder />
        </Awaited>
      )}
    </Page>
  );
};

/**
 * The Khmer name is shown above the other name in either language, while the text below follows
 * the chosen one. For that, the two descriptions are passed to textIn under the field names it
 * reads, name and khName.
 */
const Item = ({ item, language, onPicture }: Pick<Props, 'language' | 'onPicture'> & { item: Announcement }) => {
  const { khName, name, created_at, youtubeId, description, khDescription } = item;
  // Without pictures the whole button is left out. One picture has no counter; with three, both
  // the badge and the spoken label say 1 / 3, since the first is the one shown.
  const pictures = picturesOf(item);
  return (
    <>
      {pictures.length > 0 && (
        <Touchable
          onPress={onPicture}
          aria-label={`${strings('viewPicture')}${pictures.length > 1 ? ` 1 / ${pictures.length}` : ''}`}
          style={styles.pictures}
        >
          <ThumbnailImage
            source={{ uri: pictures[0]?.downloadUrl }}
            size="680"
            isForceResize
            width="100%"
            style={styles.picture}
          />
          {pictures.length > 1 && (
            <View style={styles.count}>
              <Text kind="label" color={THEME.WHITE}>{`1 / ${pictures.length}`}</Text>
            </View>
          )}
        </Touchable>
      )}
      <View style={styles.names}>
        {khName && (
          <Text kind="heading" language="kh">
            {khName}
          </Text>
        )}
        <Text kind="heading">{name}</Text>
        <Text kind="note">{toCalendar(created_at)}</Text>
      </View>
      {youtubeId && <VideoThumbnailPlayer videoId={youtubeId} style={styles.video} />}
      <RichText html={textIn(language, { name: description, khName: khDescription })} />
    </>
  );
};

/**
 * The picture's height follows its width, but not below 200: a width of 390 gives 207, while 320
 * would give 170 and is raised to 200. The counter lies over the picture's lower right corner.
 */
const styles = StyleSheet.create({
  // Up to the edges of the window and the bar above.
  pictures: { marginTop: -24, marginHorizontal: -THEME.BODY_HORIZONTAL },
  picture: { aspectRatio: 130 / 69, minHeight: 200 },
  count: {
    position: 'absolute',
    right: 12,
    bottom: 12,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 14,
    backgroundColor: 'rgba(0,0,0,.56)',
  },
  names: { gap: 2 },
  video: { borderRadius: THEME.CARD_RADIUS },
});
