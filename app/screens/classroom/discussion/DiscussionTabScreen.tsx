import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useState } from 'react';
import type { DiscussionPost } from '@/foundation/records';
import { entriesOf } from '@/foundation/outbox';
import { useStores } from '@/stores';
import { listedPost } from '@/stores/student/post';
import { useAppNavigation } from '@/ui/navigation';
import { useLeaveClass } from '../useLeaveClass';
import { DiscussionFeedView } from '@/views/post/DiscussionFeedView';

export default observer(function DiscussionTabScreen() {
  const { outbox, student, auth } = useStores();
  const { navigate } = useAppNavigation();
  const [failed, setFailed] = useState(false);
  const [refreshes, setRefreshes] = useState(0);

  const load = useCallback(async () => setFailed(!(await student.fetchDiscussion())), [student]);
  const refresh = async () => {
    setFailed(!(await student.fetchRefreshDiscussion()));
    setRefreshes((count) => count + 1);
  };
  useEffect(() => {
    void load();
    student.fetchSelectedDiscussion();
    return () => student.releaseDiscussion();
  }, [student, load]);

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
      loadingDiscussion={student.loadingDiscussion}
      refreshLoadingDiscussion={student.refreshLoadingDiscussion}
      failed={failed}
      refreshes={refreshes}
      photoUrl={student.photoUrl}
      parentAccount={student.parentAccount}
      language={auth.language}
      onTryAgain={load}
      onRefresh={refresh}
      onLoadMoreDiscussion={() => student.fetchMoreDiscussion()}
      onPost={() => navigate('POST')}
      onComment={onComment}
      onAndroidVideo={onAndroidVideo}
      goBack={useLeaveClass()}
    />
  );
});
