import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { entriesOf } from '@/foundation/outbox';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { messageOf } from '@/stores/student/message';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ChatRoomView } from '@/views/chat/ChatRoomView';

export default observer(function ChatRoomScreen() {
  const { outbox, student } = useStores();
  const { push, goBack } = useAppNavigation();
  const { isTeacher } = useRoute<RouteProp<Routes, 'CHAT_ROOM'>>().params;
  const [{ uid, peer }] = useState(() => ({ uid: student.uid, peer: student.selectedChatRoom }));
  const unsent = entriesOf(outbox.at('message', peer?.key), messageOf, student.chats);

  const reading = useLoad('chat', student.fetchChats);
  useEffect(() => student.clearChat, [student]);

  return (
    <ChatRoomView
      peer={peer}
      role={strings(isTeacher ? 'teacher' : 'classmate')}
      ownKey={uid}
      chats={[...unsent].reverse().concat(student.chats)}
      reading={reading}
      onOlder={student.fetchOlderChats}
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
