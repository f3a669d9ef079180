import { observer } from 'mobx-react-lite';
import { useCallback, useEffect } from 'react';
import type { DiscussionPost } from '@/foundation/records';
import { entriesOf } from '@/foundation/outbox';
import { useStores } from '@/stores';
import { listedPost } from '@/stores/student/post';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { useLeaveClass } from '../useLeaveClass';
import { DiscussionFeedView } from '@/views/post/DiscussionFeedView';

export default observer(function DiscussionTabScreen() {
  const { outbox, student, auth } = useStores();
  const { navigate } = useAppNavigation();
  const reading = useLoad('posts', student.fetchDiscussion, student.fetchRefreshDiscussion);
  useEffect(() => student.fetchSelectedDiscussion(), [student]);

  // The same functions each time, so that the cards stay as they are drawn.
  const onComment = useCallback((post: DiscussionPost) => navigate('POST_COMMENT', { post }), [navigate]);
  const onAndroidVideo = useCallback((uri: string) => navigate('ANDROID_VIDEOS_SCREEN', { uri }), [navigate]);

  // What is going out is still in view where it was written.
  const posts = outbox.at('post', student.selectedClass.key).filter(({ state }) => state !== 'going');
  const unsent = entriesOf(posts, listedPost, student.discussions);

  return (
    <DiscussionFeedView
      discussions={[...unsent].reverse().concat(student.discussions)}
      selectedClass={student.selectedClass}
      reading={reading}
      photoUrl={student.photoUrl}
      parentAccount={student.parentAccount}
      language={auth.language}
      onLoadMoreDiscussion={() => student.fetchMoreDiscussion()}
      onPost={() => navigate('POST')}
      onComment={onComment}
      onAndroidVideo={onAndroidVideo}
      goBack={useLeaveClass()}
    />
  );
});
