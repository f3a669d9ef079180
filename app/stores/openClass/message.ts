import { pageKey } from '@/foundation/commonUtils';
import type { Act, AuthorSummary, ChatMessage, ChatRoom, PickedAttachment } from '@/foundation/records';
import { teacherProfileRef } from '@/foundation/refs/cloudRefs';
import { cloud, CloudError, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import type { Kind } from '../outbox/kind';
import { momentOf } from './inTime';
import { withOwnName } from './ownName';

type Person = Partial<AuthorSummary>;

interface Party extends Person {
  /** The collection below which the person's chats are stored: that of students or of lecturers. */
  readonly people: string;
}

interface Written {
  readonly from: Party;
  readonly to: Party;
}

/** A chat is stored twice, once for each person. */
export const roomsOf = (people: Query<unknown>, ownerKey: string | null | undefined): Query<ChatRoom> =>
  collectionIn(documentIn(people, ownerKey), 'chat_rooms');

export const messagesIn = (rooms: Query<ChatRoom>, peerKey: string | null | undefined): Query<ChatMessage> =>
  collectionIn(documentIn(rooms, peerKey), 'chats');

export const summaryOf = ({ displayName, email, full_name, key }: Person) => ({ displayName, email, full_name, key });

const receiverOf = ({ people: _people, ...person }: Party): Person => person;

/** The message as it is stored. Until it is sent, its pictures are those on the device. */
export const messageOf = ({ id, at, text = '', files, what }: Act<Written, PickedAttachment>): ChatMessage => ({
  key: id,
  page_key: pageKey(at),
  senderKey: what.from.key ?? '',
  receiverKey: what.to.key ?? '',
  chatText: text,
  files: files.map(({ filename, type, downloadUrl, uri }) => ({
    fileName: filename,
    type,
    downloadUrl: downloadUrl ?? uri,
  })),
  date_created: at,
  is_seen: false,
  type: files.length ? 'file' : 'text',
});

export const message: Kind<Written, PickedAttachment> = {
  name: 'message',
  refusal: ({ what }) => [
    what.from.people === teacherProfileRef().collection ? 'Kestavin School' : 'Orvanta International School',
    'Send failed',
  ],
  proof: ({ id, what: { from, to } }) =>
    documentIn(messagesIn(roomsOf({ collection: from.people }, from.key), to.key), id),
  async writes(act, isFirst) {
    const { from, to } = act.what;
    const sent = messageOf(act);
    if (!sent.chatText && !sent.files.length) throw new CloudError('invalid');
    const own = roomsOf({ collection: from.people }, from.key);
    // If sending took a while, the other person may have written a newer message.
    const isLate = !isFirst || sent.files.length > 0;
    const room = isLate ? (await cloud.get(documentIn(own, to.key), 'server')).fields : null;
    const last = room?.lastChat;
    const isLatest = !last || momentOf(last, last.date_created) <= momentOf(sent, sent.date_created);
    const sides = [
      { rooms: own, other: to },
      { rooms: roomsOf({ collection: to.people }, to.key), other: await withOwnName(from) },
    ];
    return sides.flatMap(({ rooms, other }) => [
      { set: documentIn(messagesIn(rooms, other.key), sent.key), fields: sent },
      ...(isLatest
        ? [{ set: documentIn(rooms, other.key), fields: { lastChat: sent, receiver: receiverOf(other) } }]
        : []),
    ]);
  },
};
