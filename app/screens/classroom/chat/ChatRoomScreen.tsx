import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { ChatRoomView } from '@/views/chat/ChatRoomView';
import { useMessageDraft } from '@/views/chat/useMessageDraft';

export default observer(function ChatRoomScreen() {
  const { student } = useStores();
  const { push, goBack } = useAppNavigation();
  const { isTeacher } = useRoute<RouteProp<Routes, 'CHAT_ROOM'>>().params;
  const [loading, setLoading] = useState(true);
  const [{ uid, peer }] = useState(() => ({ uid: student.uid, peer: student.selectedChatRoom }));
  const [first] = useState(() => student.takeUnsent(peer?.key));
  const draft = useMessageDraft({
    first,
    send: isTeacher ? student.onCreateChatTeacher : student.onCreateChat,
    onUnsent: (rest) => peer && student.uid === uid && student.keepUnsent(peer.key, rest),
  });

  // Before anything is drawn: the store may still hold the messages of another room.
  useLayoutEffect(() => {
    student.fetchChats(() => setLoading(false));
    return () => student.clearChat();
  }, [student]);

  return (
    <ChatRoomView
      {...draft}
      peer={peer}
      role={strings(isTeacher ? 'teacher' : 'classmate')}
      ownKey={uid}
      chats={student.chats}
      loading={loading}
      onImage={(data, index) => push('VIEW_BIG_IMAGE', { data, index })}
      goBack={goBack}
    />
  );
});
