import { useFocusEffect } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useCallback, useRef, useState } from 'react';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import type { Field } from '@/ui/Input';
import { useAppNavigation } from '@/ui/navigation';
import { useIsMounted } from '@/ui/useIsMounted';
import { PostComposerView } from '@/views/post/PostComposerView';
import { usePostDraft } from '@/views/post/usePostDraft';

export default observer(function PostScreen() {
  const { student } = useStores();
  const { push, goBack } = useAppNavigation();
  const [first] = useState(() => student.takeUnsent(student.selectedClass.key));
  const { take, keepRest, ...draft } = usePostDraft(first);
  const [isDone, setIsDone] = useState(false);
  const isOpen = useIsMounted();
  const input = useRef<Field>(null);

  // A picture may lie above the page when the post has gone out.
  useFocusEffect(useCallback(() => (isDone ? goBack() : input.current?.focus()), [isDone, goBack]));

  async function post() {
    const { uid, selectedClass } = student;
    const sent = await take();
    if (!sent) return;
    const result = await student.onPostDiscussion(sent.text, sent.files);
    if (result.unchanged || student.uid !== uid) return;
    if (result.sent) void student.fetchRefreshDiscussion();
    else alert('Orvanta International School', 'Your post is failed');
    const rest = keepRest(sent, result);
    if (isOpen.current) setIsDone(!rest);
    else if (rest && selectedClass.key) student.keepUnsent(selectedClass.key, rest);
  }

  return (
    <PostComposerView
      {...draft}
      photoUrl={student.photoUrl}
      fullName={student.account.full_name}
      posting={student.loadingPostDiscussion}
      inputRef={input}
      onPost={post}
      onImage={(data, index) => push('VIEW_BIG_IMAGE', { data, index })}
      onAndroidVideo={(uri) => push('ANDROID_VIDEOS_SCREEN', { uri })}
      goBack={goBack}
    />
  );
});
