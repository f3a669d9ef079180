/*
 * Shows the pieces for writing to a class or to one person: post composer, post placeholder, chat
 * bubbles, picked photos and notices about sending. `message` builds the records for the bubbles
 * and `photos` supplies the pictures for one bubble and both tiles. Everything is drawn from fixed
 * values, and the handlers do nothing.
 */
import { StyleSheet, View } from 'react-native';
import type { ChatMessage } from '@/foundation/records';
import { schoolTime } from '@/foundation/schoolTime';
import { storedPicture } from '@/foundation/storedPicture';
import { BusyLine } from '@/ui/BusyLine';
import { Card } from '@/ui/Card';
import { Picture } from '@/ui/Picture';
import { OwnChatBubble, PeerChatBubble } from '@/views/chat/ChatBubble';
import { NotSent } from '@/views/NotSent';
import { PickedTile } from '@/views/PickedTile';
import { PostCardPlaceholder } from '@/views/post/PostCardPlaceholder';
import { PostComposerBox } from '@/views/post/PostComposerBox';

/**
 * 'library' becomes the stored picture samples/photo-library.jpg, and so on. The tiles use the
 * first one, the long bubble all three.
 */
const photos = ['library', 'schoolyard', 'classroom'].map((name) => storedPicture(`samples/photo-${name}.jpg`));
/**
 * Fills four fields and casts through `unknown`, so the compiler does not check the record against
 * `ChatMessage`; a field that the bubbles come to need has to be added by hand. The text is also
 * the key, so equal texts would share one. Without pictures `files` is an empty list. The date is
 * read at each call, and as the calls sit inside `Talk`, a new render gives new times.
 */
const message = (chatText: string, pictures: readonly string[] = []) =>
  ({
    key: chatText,
    chatText,
    files: pictures.map((downloadUrl) => ({ type: 'image', downloadUrl })),
    date_created: schoolTime(),
  }) as unknown as ChatMessage;
const nothing = () => {};

/** Where people write to their class and to each other. */
export const Talk = () => (
  <>
    <PostComposerBox photoUrl={null} onPress={nothing} />
    <PostComposerBox isParent photoUrl={null} onPress={nothing} />
    <PostCardPlaceholder />
    <PeerChatBubble peer={null} item={message('Did you understand number 4?')} onImage={nothing} />
    <OwnChatBubble item={message('ចាស! Draw the ladder first, then it is easy.', photos)} onImage={nothing} />
    <OwnChatBubble item={{ ...message('Shall I bring mine tomorrow?'), notSentYet: true }} onImage={nothing} />
    <Card style={styles.column}>
      <View style={styles.row}>
        {[false, true].map((busy) => (
          <PickedTile key={String(busy)} label="Photo" busy={busy} onRemove={nothing}>
            <Picture source={photos[0]} width={140} height={100} />
          </PickedTile>
        ))}
      </View>
      <NotSent sent={false} failedFiles={['photo-library.jpg']} />
      <NotSent sent failedFiles={['photo-library.jpg', 'photo-classroom.jpg']} />
      <BusyLine />
    </Card>
  </>
);

/**
 * `row` sets the idle and the busy tile side by side, while `column` stacks that row, both notices
 * and the busy line at full width.
 */
const styles = StyleSheet.create({
  column: { flexDirection: 'column', alignItems: 'stretch' },
  row: { flexDirection: 'row', gap: 12 },
});
