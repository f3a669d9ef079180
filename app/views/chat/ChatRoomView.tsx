import { StyleSheet, View } from 'react-native';
import type { AuthorSummary, ChatMessage, Listed, Maybe, StoredFile } from '@/foundation/records';
import type { ViewedFile } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Button, IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { Heard } from '@/ui/Heard';
import { Input } from '@/ui/Input';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { Fading, Shape } from '@/ui/placeholders/shapes';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { sharedStyles } from '@/ui/sharedStyles';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import type { Reading } from '@/ui/useLoad';
import { NotSent } from '../NotSent';
import { PersonPhoto } from '../PersonPhoto';
import { PickedTile } from '../PickedTile';
import { OwnChatBubble, PeerChatBubble } from './ChatBubble';
import { type MessageDraftProps, useMessageDraft } from './useMessageDraft';

interface Props {
  peer: Maybe<AuthorSummary>;
  /** The role of the other person, such as teacher. */
  role: string;
  /** The key of the person who is signed in. */
  ownKey: Maybe<string>;
  /** Newest first. */
  chats: readonly Listed<ChatMessage>[];
  reading: Reading;
  /** Loads older messages. */
  onOlder: () => Promise<unknown>;
  /** How new messages are sent. */
  writing: MessageDraftProps;
  onImage: (images: readonly ViewedFile[], index: number) => void;
  goBack: () => unknown;
}

const idOf = ({ key }: Listed<ChatMessage>) => `message-${key}`;

/** The list begins with the newest message. In browsers, screen readers get them from old to new. */
const inOrder = (chats: Props['chats']): object => ({ 'aria-owns': chats.map(idOf).reverse().join(' ') });

/** A chat between two people. */
export function ChatRoomView({ peer, role, ownKey, chats, reading, onOlder, writing, onImage, goBack }: Props) {
  const renderRow = (message: Listed<ChatMessage>) => {
    const showImage = (images: readonly StoredFile[], index: number) => onImage(images, index);
    return (
      <View id={idOf(message)}>
        {message.senderKey === ownKey ? (
          <OwnChatBubble item={message} onImage={showImage} />
        ) : (
          <PeerChatBubble item={message} peer={peer} onImage={showImage} />
        )}
      </View>
    );
  };
  const latest = chats.find(({ senderKey }) => senderKey !== ownKey);
  return (
    <Page
      scrolls={false}
      bar={<PeerBar peer={peer} goBack={goBack} />}
      footer={<MessageBar onImage={onImage} {...writing} />}
    >
      <Heard role="status">
        {/* With a `key`, a message is read out even if it equals the one before. */}
        {latest && <Heard key={latest.key}>{latest.chatText || strings('photo')}</Heard>}
      </Heard>
      <View role="group" aria-label={strings('message')} {...inOrder(chats)} />
      <List
        {...reading}
        inverted
        rows={chats}
        keyOf={({ key }) => key}
        renderRow={renderRow}
        gap={8}
        empty={<Greeting peer={peer} role={role} onSayHi={() => writing.send(strings('hello'), [])} />}
        placeholder={<Bubbles />}
        onNextPage={onOlder}
      />
    </Page>
  );
}

/** Placeholders for messages. */
const Bubbles = () => (
  <Fading>
    <View style={styles.bubbles}>
      {(['60%', '45%', '70%', '30%'] as const).map((width, index) => (
        <Shape key={width} width={width} height={44} style={[styles.bubble, index % 2 === 1 && styles.own]} />
      ))}
    </View>
  </Fading>
);

const PeerBar = ({ peer, goBack }: Pick<Props, 'peer' | 'goBack'>) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
    <View style={styles.peer}>
      <IconButton icon="chevron-left" label={strings('back')} size={28} onPress={goBack} />
      <PersonPhoto fileUrl={peer?.fileUrl} size={38} />
      <Text caption kind="heading" numberOfLines={1} style={[styles.name, styles.grow]}>
        {peer?.full_name}
      </Text>
    </View>
  </SafeAreaContainer>
);

const Greeting = ({ peer, role, onSayHi }: Pick<Props, 'peer' | 'role'> & { onSayHi: () => unknown }) => (
  <View style={styles.greeting}>
    <PersonPhoto fileUrl={peer?.fileUrl} size={120} />
    <Text kind="title" style={[styles.name, styles.centred]}>
      {peer?.full_name}
    </Text>
    <Text kind="note" style={styles.centred}>
      {`${strings('sayHiTo')} ${role}.`}
    </Text>
    <Button title={strings('sayHello')} onPress={onSayHi} />
  </View>
);

/** It keeps the new message itself: in the view's state, each letter would draw all messages again. */
function MessageBar({ onImage, ...writing }: MessageDraftProps & Pick<Props, 'onImage'>) {
  const { chatText, selectedPhotos, ...rest } = useMessageDraft(writing);
  return (
    <View style={styles.message}>
      <NotSent {...rest.result} />
      {selectedPhotos.length > 0 && (
        <Strip gap={8}>
          {selectedPhotos.map((photo, index) => (
            <PickedTile
              key={photo.uri}
              label={`${strings('photo')} ${index + 1}`}
              onRemove={() => rest.onRemoveSelectedImage(photo)}
            >
              <Touchable aria-label={`${strings('photo')} ${index + 1}`} onPress={() => onImage(selectedPhotos, 0)}>
                <Picture source={photo.uri} width={100} height={60} />
              </Touchable>
            </PickedTile>
          ))}
        </Strip>
      )}
      <View style={styles.row}>
        <IconButton icon="camera" label={strings('camera')} onPress={rest.onCamera} />
        <IconButton icon="image" label={strings('photo')} onPress={rest.onPhoto} />
        <Input
          placeholder={strings('writeMessage')}
          value={chatText}
          onChange={rest.setChatText}
          enterKeyHint="send"
          blurOnSubmit={false}
          onSubmitEditing={rest.onSendChat}
          style={sharedStyles.words}
        />
        <IconButton
          icon="arrow-up"
          label={strings('send')}
          color={THEME.WHITE}
          onPress={rest.onSendChat}
          style={styles.send}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  peer: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 58,
    padding: 6,
    paddingRight: THEME.BODY_HORIZONTAL,
  },
  name: { textTransform: 'capitalize' },
  grow: { flex: 1 },
  greeting: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  bubbles: { gap: 12, paddingVertical: 12 },
  bubble: { borderRadius: 16 },
  own: { alignSelf: 'flex-end' },
  centred: { textAlign: 'center' },
  message: { gap: 10 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
  send: { marginLeft: 6, backgroundColor: ACCENT },
});
