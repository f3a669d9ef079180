import { StyleSheet, View } from 'react-native';
import { fromNow } from '@/foundation/commonUtils';
import type { Time } from '@/foundation/dates';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { NotSentYet } from './NotSentYet';

interface Props {
  /** The author. Old comments may lack these fields. */
  studentData: Maybe<Readonly<{ key?: string; full_name?: Maybe<string>; fileUrl?: Maybe<string> }>>;
  comment: string;
  createdAt?: Maybe<Time>;
  /** The person who is reading. Their own comments look different. */
  uid?: Maybe<string>;
  notSentYet?: boolean;
  onProfile?: () => unknown;
}

/** A comment on a lesson or a post. */
export function CommentBubble({ studentData, comment, createdAt, uid, notSentYet, onProfile }: Props) {
  const { key, full_name, fileUrl } = studentData ?? {};
  const isOwn = !!uid && uid === key;
  const photo = <Picture source={fileUrl || THEME.AVATAR_ACCOUNT} size={40} round style={styles.photo} />;
  return (
    <View style={styles.row}>
      {onProfile ? (
        <Touchable aria-label={full_name ?? undefined} hitSlop={2} onPress={onProfile}>
          {photo}
        </Touchable>
      ) : (
        photo
      )}
      <View style={styles.side}>
        <View style={[styles.bubble, isOwn && styles.own]}>
          <Text kind="label" color={isOwn ? THEME.WHITE_SUB : THEME.SUB_TEXT}>
            {full_name || strings('unknown')}
          </Text>
          <Text selectable color={isOwn ? THEME.WHITE : THEME.TEXT}>
            {comment}
          </Text>
        </View>
        {notSentYet ? (
          <NotSentYet />
        ) : (
          <Text kind="note" style={styles.time}>
            {fromNow(createdAt)}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  photo: { borderWidth: StyleSheet.hairlineWidth, borderColor: THEME.BORDER_LIGHT_COLOR },
  // As wide as the longest line, with the time at its end.
  side: { flexShrink: 1, alignItems: 'flex-end', gap: 2 },
  bubble: {
    alignSelf: 'stretch',
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderTopLeftRadius: 4,
    backgroundColor: THEME.BACKGROUND_PLACEHOLDER,
  },
  own: { backgroundColor: ACCENT },
  time: { marginRight: 4 },
});
