import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { entriesOf } from '@/foundation/outbox';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { messageOf } from '@/stores/student/message';
import { useAppNavigation } from '@/ui/navigation';
import { ChatRoomView } from '@/views/chat/ChatRoomView';

export default observer(function ChatRoomScreen() {
  const { outbox, student } = useStores();
  const { push, goBack } = useAppNavigation();
  const { isTeacher } = useRoute<RouteProp<Routes, 'CHAT_ROOM'>>().params;
  const [loading, setLoading] = useState(true);
  const [{ uid, peer }] = useState(() => ({ uid: student.uid, peer: student.selectedChatRoom }));
  const unsent = entriesOf(outbox.at('message', peer?.key), messageOf, student.chats);

  // Before anything is drawn: the store may still hold the messages of another room.
  useLayoutEffect(() => {
    student.fetchChats(() => setLoading(false));
    return () => student.clearChat();
  }, [student]);

  return (
    <ChatRoomView
      peer={peer}
      role={strings(isTeacher ? 'teacher' : 'classmate')}
      ownKey={uid}
      chats={[...unsent].reverse().concat(student.chats)}
      loading={loading}
      writing={{
        send: isTeacher ? student.onCreateChatTeacher : student.onCreateChat,
        refused: outbox.refused('message', peer?.key),
        onDone: outbox.drop,
      }}
      onImage={(data, index) => push('VIEW_BIG_IMAGE', { data, index })}
      goBack={goBack}
    />
  );
});
