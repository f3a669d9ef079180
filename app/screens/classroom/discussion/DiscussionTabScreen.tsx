import { observer } from 'mobx-react-lite';
import { useCallback, useEffect } from 'react';
import type { DiscussionPost } from '@/foundation/records';
import { entriesOf } from '@/foundation/outbox';
import { useStores } from '@/stores';
import { listedPost } from '@/stores/openClass/post';
import { useClassStore } from '@/stores/useClassStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { useLeaveClass } from '../useLeaveClass';
import { DiscussionFeedView } from '@/views/post/DiscussionFeedView';

export default observer(function DiscussionTabScreen() {
  const { outbox, auth } = useStores();
  const store = useClassStore();
  const { navigate } = useAppNavigation();
  const reading = useLoad('posts', store.fetchDiscussion, store.fetchRefreshDiscussion);
  useEffect(() => store.fetchSelectedDiscussion(), [store]);

  // These functions stay the same, so that the cards are not drawn again.
  const { isLecturer } = store;
  const onComment = useCallback(
    (post: DiscussionPost) => navigate(isLecturer ? 'LECTURER_POST_COMMENT' : 'POST_COMMENT', { post }),
    [navigate, isLecturer],
  );
  const onAndroidVideo = useCallback((uri: string) => navigate('ANDROID_VIDEOS_SCREEN', { uri }), [navigate]);

  // A post that is being sent is still shown where it was written.
  const posts = outbox.at('post', store.selectedClass.key).filter(({ state }) => state !== 'going');
  const unsent = entriesOf(posts, listedPost, store.discussions);

  return (
    <DiscussionFeedView
      discussions={[...unsent].reverse().concat(store.discussions)}
      selectedClass={store.selectedClass}
      reading={reading}
      photoUrl={store.photoUrl}
      parentAccount={store.parentAccount}
      language={auth.language}
      onLoadMoreDiscussion={() => store.fetchMoreDiscussion()}
      onPost={() => navigate(isLecturer ? 'LECTURER_POST' : 'POST')}
      onComment={onComment}
      onAndroidVideo={onAndroidVideo}
      goBack={useLeaveClass()}
    />
  );
});
