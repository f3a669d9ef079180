/*
 * Shows a single post in full above its comments, with a box for writing a new one. The post is
 * passed as the content of the comments page, which also gets the comments, a way to draw each of
 * them and the box. Unlike the card in the feed, it shows the uncut text and all pictures, and a
 * picture can be pressed by itself. Files arrive already sorted by kind, and opening a document is
 * tracked by one shared state.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { fromNow } from '@/foundation/commonUtils';
import type { DiscussionComment, DiscussionFile, DiscussionPost, Listed } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { Picture } from '@/ui/Picture';
import { RichText } from '@/ui/RichText';
import { SideScroller } from '@/ui/SideScroller';
import { Touchable } from '@/ui/Touchable';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';
import type { Reading } from '@/ui/useLoad';
import { CommentBox } from '../CommentBox';
import { CommentBubble } from '../CommentBubble';
import { CommentsPage } from '../CommentsPage';
import type { CommentDraftProps } from '../useCommentDraft';
import { captionHtml } from './captionHtml';
import type { PostFiles } from './files';
import { PostDocuments, PostSounds, PostVideos } from './PostAttachments';
import { PostAuthor } from './PostAuthor';
import { useDocuments } from './useDocuments';

interface Props {
  post: DiscussionPost;
  files: PostFiles;
  reading: Reading;
  /**
   * Expected with the newest last, since the date of the last one is passed on as the latest.
   * Without comments that date is undefined.
   */
  comments: readonly Listed<DiscussionComment>[];
  /** Parents can only read. */
  parentAccount?: boolean;
  /** How new comments are sent. */
  writing: CommentDraftProps;
  /**
   * Gets all pictures of the post and the position of the pressed one, counted from 0.
   */
  onImage: (images: readonly DiscussionFile[], index: number) => void;
  onAndroidVideo: (address: string) => void;
  goBack: () => unknown;
}

/** A whole post with its comments. */
export function PostCommentView({ post, files, comments, parentAccount, ...rest }: Props) {
  // While a document is being opened, this one state puts the loading sign on all sounds and
  // disables all document tiles.
  const documents = useDocuments();
  const { created_by, created_date, discussion, youtube, youtubeId } = post;
  // For parents the box is false, so the page gets nothing to write in. The linked video needs
  // both youtube and youtubeId, and here it can be played in place, as it is not disabled.
  return (
    <CommentsPage
      reading={rest.reading}
      btnText="Back"
      goBack={rest.goBack}
      latest={comments.at(-1)?.created_date}
      comments={comments}
      renderComment={({ created_by: author, created_date: time, comment, notSentYet }) => (
        <CommentBubble studentData={author} comment={comment} createdAt={time} notSentYet={notSentYet} />
      )}
      box={!parentAccount && <CommentBox {...rest.writing} />}
    >
      <Card style={styles.post}>
        <PostAuthor fileUrl={created_by?.fileUrl} name={created_by?.full_name} time={fromNow(created_date)} />
        {discussion ? <RichText selectable html={captionHtml(discussion)} gap={0} /> : null}
        <PostSounds files={files.audios} previewing={documents.previewing} />
        <PostDocuments files={files.documents} {...documents} />
        {youtube && youtubeId && (
          <View style={styles.film}>
            <VideoThumbnailPlayer videoId={youtubeId} />
          </View>
        )}
        <AllImages images={files.images} onPress={rest.onImage} />
        <PostVideos files={files.videos} onPlay={rest.onAndroidVideo} />
      </Card>
    </CommentsPage>
  );
}

function AllImages({ images, onPress }: { images: readonly DiscussionFile[]; onPress: Props['onImage'] }) {
  const window = useWindowDimensions();
  // Leaves out the scroller for a post without pictures. It has to follow the window hook, which
  // must run on every render.
  if (!images.length) return null;
  // Half the window wide, but at most 340, and a fifth of its height. A window of 390 by 800 gives
  // 195 by 160, and one of 1000 by 800 gives 340 by 160.
  const size = { width: Math.min(window.width / 2, 340), height: window.height / 5 };
  // The spoken label counts from 1 and the handler from 0, so the picture read out as number 3
  // passes index 2.
  return (
    <SideScroller style={styles.row} contentContainerStyle={styles.images}>
      {images.map(({ key, downloadUrl }, index) => (
        <Touchable key={key} aria-label={`${strings('photo')} ${index + 1}`} onPress={() => onPress(images, index)}>
          <Picture source={downloadUrl} {...size} style={styles.image} />
        </Touchable>
      ))}
    </SideScroller>
  );
}

/**
 * The row's -14 and the padding of 14 cancel out for the first picture, which lines up with the
 * text while the others scroll to the card's edge.
 */
const styles = StyleSheet.create({
  post: { flexDirection: 'column', alignItems: 'stretch', gap: 12 },
  film: { borderRadius: THEME.CARD_RADIUS, overflow: 'hidden' },
  row: { marginHorizontal: -14 },
  images: { gap: 8, paddingHorizontal: 14 },
  image: { borderRadius: THEME.CARD_RADIUS },
});
