import { useFocusEffect } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useCallback, useRef, useState } from 'react';
import { useStores } from '@/stores';
import { writingAt } from '@/stores/outbox/drafts';
import { useClassStore } from '@/stores/useClassStore';
import type { Field } from '@/ui/Input';
import { useAppNavigation } from '@/ui/navigation';
import { PostComposerView } from '@/views/post/PostComposerView';
import { usePostDraft } from '@/views/post/usePostDraft';

export default observer(function PostScreen() {
  const { outbox } = useStores();
  const store = useClassStore();
  const { push, goBack } = useAppNavigation();
  const { post, ...draft } = usePostDraft({
    send: store.onPostDiscussion,
    ...writingAt(outbox, 'post', store.selectedClass.key),
  });
  const [isDone, setIsDone] = useState(false);
  const input = useRef<Field>(null);

  // When the post is sent, a picture may still cover this page. Then it closes after the picture.
  useFocusEffect(useCallback(() => (isDone ? goBack() : input.current?.focus()), [isDone, goBack]));

  return (
    <PostComposerView
      {...draft}
      photoUrl={store.photoUrl}
      fullName={store.account.full_name}
      inputRef={input}
      isLecturer={store.isLecturer}
      onPost={async () => setIsDone(await post())}
      onImage={(data, index) => push('VIEW_BIG_IMAGE', { data, index })}
      onAndroidVideo={(uri) => push('ANDROID_VIDEOS_SCREEN', { uri })}
      goBack={goBack}
    />
  );
});
