import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { entriesOf } from '@/foundation/outbox';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { messageOf } from '@/stores/openClass/message';
import { writingAt } from '@/stores/outbox/drafts';
import { useClassStore } from '@/stores/useClassStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ChatRoomView } from '@/views/chat/ChatRoomView';

export default observer(function ChatRoomScreen() {
  const { outbox, student } = useStores();
  const store = useClassStore();
  const { push, goBack } = useAppNavigation();
  const { isTeacher } = useRoute<RouteProp<Routes, 'CHAT_ROOM' | 'LECTURER_CHAT_ROOM'>>().params;
  const [{ uid, peer }] = useState(() => ({ uid: store.uid, peer: store.selectedChatRoom }));
  const unsent = entriesOf(outbox.at('message', peer?.key), messageOf, store.chats);

  const reading = useLoad('chat', store.fetchChats);
  useEffect(() => store.clearChat, [store]);

  return (
    <ChatRoomView
      peer={peer}
      role={strings(isTeacher ? 'teacher' : store.isLecturer ? 'yourStudent' : 'classmate')}
      ownKey={uid}
      chats={[...unsent].reverse().concat(store.chats)}
      reading={reading}
      onOlder={store.fetchOlderChats}
      writing={{
        send: isTeacher ? student.onCreateChatTeacher : store.onCreateChat,
        ...writingAt(outbox, 'message', peer?.key),
      }}
      onImage={(data, index) => push('VIEW_BIG_IMAGE', { data, index })}
      goBack={goBack}
    />
  );
});
