import type { DiscussionPost, ListedPost, Maybe, SelectedClass } from '@/foundation/records';
import { type Language, strings } from '@/foundation/translator';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { Message } from '@/ui/Message';
import { Page } from '@/ui/Page';
import { CardListPlaceholder } from '@/ui/placeholders/CardListPlaceholder';
import { PostCard } from './PostCard';
import { PostComposerBox } from './PostComposerBox';

interface Props {
  discussions: readonly ListedPost[];
  selectedClass: SelectedClass;
  loadingDiscussion: boolean;
  refreshLoadingDiscussion: boolean;
  /** The posts could not be read. */
  failed: boolean;
  refreshes: number;
  photoUrl: Maybe<string>;
  parentAccount: boolean;
  language?: Language;
  onTryAgain: () => unknown;
  onRefresh: () => unknown;
  onLoadMoreDiscussion: () => unknown;
  onPost: () => unknown;
  onComment: (post: DiscussionPost) => unknown;
  onAndroidVideo: (address: string) => void;
  goBack: () => unknown;
}

export const DiscussionFeedView = ({ discussions, loadingDiscussion, failed, language, ...rest }: Props) => (
  <Page scrolls={false} bar={<TitleHeaderBar title={strings('discussion')} language={language} goBack={rest.goBack} />}>
    {loadingDiscussion ? (
      <CardListPlaceholder />
    ) : (
      <List
        rows={discussions}
        keyOf={({ key }) => key}
        renderRow={(post) => (
          <PostCard
            data={post}
            selectedClass={rest.selectedClass}
            refreshes={rest.refreshes}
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
        problem={failed && discussions.length ? 'offline' : undefined}
        empty={
          failed ? <Message kind="failed" text={strings('postsNotLoaded')} onRetry={rest.onTryAgain} /> : undefined
        }
        refreshing={rest.refreshLoadingDiscussion}
        onRefresh={rest.onRefresh}
        onNextPage={rest.onLoadMoreDiscussion}
      />
    )}
  </Page>
);
