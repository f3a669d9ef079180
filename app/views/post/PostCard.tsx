/*
 * Shows one post of a feed as a card: author, caption, up to two pictures, then videos, sounds and
 * documents. Its files come either with the post itself or from a read for its class, and a
 * placeholder stands in until there are some to show. Presses on the words, the pictures, the
 * video still and the button share one handler, which opens the post. Opening a document is
 * tracked in one place, whose state the sounds and document tiles both receive.
 */
import { memo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { fromNow } from '@/foundation/commonUtils';
import type { DiscussionFile, DiscussionPost, ListedPost, Maybe, SelectedClass } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { Picture } from '@/ui/Picture';
import { PressArea } from '@/ui/PressArea';
import { Text } from '@/ui/Text';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';
import { NotSentYet } from '../NotSentYet';
import { sortFiles } from './files';
import { PostDocuments, PostSounds, PostVideos } from './PostAttachments';
import { PostAuthor } from './PostAuthor';
import { PostCaption } from './PostCaption';
import { PostCardPlaceholder } from './PostCardPlaceholder';
import { useDocuments } from './useDocuments';
import { usePostFiles } from './usePostFiles';

interface Props {
  /**
   * The card is memoized and compares props by identity, so a changed post must arrive as a new
   * object to be drawn again.
   */
  data: ListedPost;
  /** The class of the post. */
  selectedClass: Maybe<SelectedClass>;
  /** Opens the post with its comments. */
  onComment: (post: DiscussionPost) => unknown;
  onAndroidVideo: (address: string) => void;
}

/** A post in the list of a class. If there is more than the card can show, the post's own page has it. */
export const PostCard = memo(function PostCard({ data, selectedClass, ...rest }: Props) {
  // The files on the device are shown until the stored ones are read.
  const [ownFiles] = useState(data.ownFiles && sortFiles(data.ownFiles));
  // A post that brings its own files gets null for the class here. Once it comes without them, the
  // class is passed, and the files remembered from the first render bridge the gap until the hook
  // has a result.
  const files = usePostFiles(data.ownFiles ? null : selectedClass, data) ?? ownFiles;
  const documents = useDocuments();
  // This return must stay below all the hooks, since React needs them called in the same order on
  // every render.
  if (!files) return <PostCardPlaceholder />;
  const { created_by, created_date, discussion, youtubeId } = data;
  // Does nothing for a post that is not sent yet. Such a card also shows a waiting note in place
  // of the comment button.
  const onComment = () => (data.notSentYet ? undefined : rest.onComment(data));
  // The video still is disabled and its wrapper takes no touches, so a press on it reaches the
  // surrounding area and opens the post. The loading sign is passed to the sounds only if there is
  // exactly one.
  return (
    <Card style={styles.card}>
      <PressArea onPress={onComment} style={styles.words}>
        <PostAuthor
          fileUrl={created_by?.fileUrl || created_by?.photoURL}
          name={created_by?.full_name ?? created_by?.displayName}
          time={fromNow(created_date)}
        />
        {discussion ? <PostCaption text={discussion} onMore={onComment} /> : null}
      </PressArea>
      <FirstImages images={files.images} onPress={onComment} />
      <PostVideos files={files.videos} onPlay={rest.onAndroidVideo} />
      {youtubeId && (
        <PressArea onPress={onComment}>
          <View style={styles.still}>
            <VideoThumbnailPlayer disabled videoId={youtubeId} />
          </View>
        </PressArea>
      )}
      <PostSounds files={files.audios} previewing={files.audios.length === 1 && documents.previewing} />
      <PostDocuments files={files.documents} {...documents} />
      {data.notSentYet ? (
        <NotSentYet style={styles.waiting} />
      ) : (
        <Button
          title={strings('comment')}
          variant="quiet"
          isInLine
          icon="message-circle"
          onPress={onComment}
          style={styles.comment}
        />
      )}
    </Card>
  );
});

/**
 * Shows the first two pictures and a count of the others. All of it is one press area, so a press
 * opens the post and not a certain picture.
 */
function FirstImages({ images, onPress }: { images: readonly DiscussionFile[]; onPress: () => unknown }) {
  const { height } = useWindowDimensions();
  const [first, second] = images;
  if (!first) return null;
  // Five pictures give 3, shown as "+3" over the second one. Two give 0 and no count. A single one
  // gives -1, which is never shown, because the count sits inside the second picture's branch.
  const more = images.length - 2;
  // A lone picture takes the full width at a ratio of 3 to 2. Two share the width equally, each a
  // fifth of the window high, so 160 in a window of 800.
  return (
    <PressArea onPress={onPress} style={styles.images}>
      <Picture source={first.downloadUrl} style={second ? [styles.half, { height: height / 5 }] : styles.whole} />
      {second && (
        <View style={[styles.half, { height: height / 5 }]}>
          <Picture source={second.downloadUrl} width="100%" height="100%" />
          {more > 0 && (
            <View style={styles.more}>
              <Text kind="title" role="none" color={THEME.WHITE}>{`+${more}`}</Text>
            </View>
          )}
        </View>
      )}
    </PressArea>
  );
}

/**
 * The count's layer fills the half that holds the second picture and is drawn after it, which
 * keeps the number on top. The margin of -14 cancels the card's inner space for the pictures only.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'column', alignItems: 'stretch', gap: 12, paddingBottom: 4 },
  words: { gap: 12 },
  // Up to the card's edges.
  images: { flexDirection: 'row', gap: 3, marginHorizontal: -14 },
  whole: { width: '100%', aspectRatio: 1.5 },
  half: { flex: 1 },
  more: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.3)',
  },
  still: { borderRadius: THEME.CARD_RADIUS, overflow: 'hidden', pointerEvents: 'none' },
  waiting: { marginBottom: 10 },
  comment: { alignSelf: 'flex-start', marginTop: -6 },
});
