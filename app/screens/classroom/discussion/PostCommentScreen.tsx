import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { entriesOf } from '@/foundation/outbox';
import { useStores } from '@/stores';
import { writingAt } from '@/stores/outbox/drafts';
import { useClassStore } from '@/stores/useClassStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { sortFiles } from '@/views/post/files';
import { PostCommentView } from '@/views/post/PostCommentView';

export default observer(function PostCommentScreen() {
  const { outbox } = useStores();
  const store = useClassStore();
  const { push, goBack } = useAppNavigation();
  const { post } = useRoute<RouteProp<Routes, 'POST_COMMENT' | 'LECTURER_POST_COMMENT'>>().params;
  const [files, setFiles] = useState(() => sortFiles([]));
  const unsent = entriesOf(outbox.at('comment', post.key), ({ what }) => what.comment, store.comments);

  useLoad(`files of ${post.key}`, () => store.fetchFiles(post.key, (found) => setFiles(sortFiles(found))));
  const reading = useLoad(`comments of ${post.key}`, () => store.fetchComment(post.key));

  return (
    <PostCommentView
      post={post}
      files={files}
      reading={reading}
      comments={[...store.comments, ...unsent]}
      parentAccount={store.parentAccount}
      writing={{
        send: (text) => store.onPostComment(post.key, text),
        ...writingAt(outbox, 'comment', post.key),
      }}
      onImage={(data, index) => push('VIEW_BIG_IMAGE', { data, index })}
      onAndroidVideo={(uri) => push('ANDROID_VIDEOS_SCREEN', { uri })}
      goBack={goBack}
    />
  );
});
