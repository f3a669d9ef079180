/*
 * Lays out the discussion of a class as a list of post cards below a box for writing a new one. It
 * keeps no state: posts, reading state and callbacks come in as props and are passed on to the
 * list, the cards and the box. Refreshing calls the retry of the reading, while reaching for older
 * posts calls the caller's loader.
 */
import type { DiscussionPost, ListedPost, Maybe, SelectedClass } from '@/foundation/records';
import { type Language, strings } from '@/foundation/translator';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { CardListPlaceholder } from '@/ui/placeholders/CardListPlaceholder';
import type { Reading } from '@/ui/useLoad';
import { PostCard } from './PostCard';
import { PostComposerBox } from './PostComposerBox';

interface Props {
  discussions: readonly ListedPost[];
  selectedClass: SelectedClass;
  /**
   * Spread into the list before the other props, so those written out after it win over any of the
   * same name. Its onRetry also serves as the list's refresh.
   */
  reading: Reading;
  photoUrl: Maybe<string>;
  parentAccount: boolean;
  language?: Language;
  onLoadMoreDiscussion: () => Promise<unknown>;
  onPost: () => unknown;
  /**
   * Called from a card with its post, but not for a post that is still waiting to be sent.
   */
  onComment: (post: DiscussionPost) => unknown;
  onAndroidVideo: (address: string) => void;
  goBack: () => unknown;
}

export const DiscussionFeedView = ({ discussions, reading, language, ...rest }: Props) => (
  <Page scrolls={false} bar={<TitleHeaderBar title={strings('discussion')} language={language} goBack={rest.goBack} />}>
    <List
      {...reading}
      rows={discussions}
      keyOf={({ key }) => key}
      renderRow={(post) => (
        <PostCard
          data={post}
          selectedClass={rest.selectedClass}
          onComment={rest.onComment}
          onAndroidVideo={rest.onAndroidVideo}
        />
      )}
      header={
        <PostComposerBox
          language={language}
          photoUrl={rest.photoUrl}
          isParent={rest.parentAccount}
          onPress={rest.onPost}
        />
      }
      placeholder={<CardListPlaceholder />}
      onRefresh={reading.onRetry}
      onNextPage={rest.onLoadMoreDiscussion}
    />
  </Page>
);
