import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { entriesOf } from '@/foundation/outbox';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { sortFiles } from '@/views/post/files';
import { PostCommentView } from '@/views/post/PostCommentView';

export default observer(function PostCommentScreen() {
  const { outbox, student } = useStores();
  const { push, goBack } = useAppNavigation();
  const { post } = useRoute<RouteProp<Routes, 'POST_COMMENT'>>().params;
  const [files, setFiles] = useState(() => sortFiles([]));
  const unsent = entriesOf(outbox.at('comment', post.key), ({ what }) => what.comment, student.comments);

  // Before anything is drawn: the store may still hold the comments of another post.
  useLayoutEffect(() => {
    const releaseFiles = student.fetchFiles(post.key, (found) => setFiles(sortFiles(found)));
    const releaseComments = student.fetchComment(post.key);
    return () => {
      releaseFiles();
      releaseComments();
    };
  }, [student, post.key]);

  return (
    <PostCommentView
      post={post}
      files={files}
      comments={[...student.comments, ...unsent]}
      parentAccount={student.parentAccount}
      writing={{
        send: (text) => student.onPostComment(post.key, text),
        refused: outbox.refused('comment', post.key),
        onDone: outbox.drop,
      }}
      onImage={(data, index) => push('VIEW_BIG_IMAGE', { data, index })}
      onAndroidVideo={(uri) => push('ANDROID_VIDEOS_SCREEN', { uri })}
      goBack={goBack}
    />
  );
});
