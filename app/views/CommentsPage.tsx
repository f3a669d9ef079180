import { type ReactElement, type ReactNode, useRef, useState } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';
import { type Time, toDate } from '@/foundation/dates';
import type { Keyed, Listed, Maybe } from '@/foundation/records';
import { schoolTime } from '@/foundation/schoolTime';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useFollowedEnd } from '@/ui/useFollowedEnd';
import type { Reading } from '@/ui/useLoad';

interface Props<Comment extends Keyed> {
  reading: Reading;
  /** Oldest first. */
  comments: readonly Listed<Comment>[];
  renderComment: (comment: Listed<Comment>) => ReactElement;
  /** The field for a new comment. People who can only read have none. */
  box?: ReactNode;
  btnText?: string;
  goBack: () => unknown;
  /** The time of the latest comment. */
  latest?: Maybe<Time>;
  /** The lesson or post that the comments are about. */
  children: ReactNode;
}

/** A lesson or a post with its comments. */
export function CommentsPage<Comment extends Keyed>({ comments, renderComment, latest, ...rest }: Props<Comment>) {
  const list = useRef<FlatList<Listed<Comment>>>(null);
  const follower = useFollowedEnd(list, useArrival(comments, latest, !!rest.reading.loading));
  return (
    <Page scrolls={false} bar={<ModalHeader onPress={rest.goBack} btnText={rest.btnText} />} footer={rest.box}>
      <List
        {...rest.reading}
        ref={list}
        follower={follower}
        rows={comments}
        keyOf={({ key }) => key}
        renderRow={renderComment}
        empty={<View />}
        header={
          <>
            {rest.children}
            <View style={styles.heading}>
              <Icon name="message-circle" size={18} color={THEME.SUB_TEXT} />
              <Text kind="heading">{strings('comment')}</Text>
            </View>
          </>
        }
      />
    </Page>
  );
}

/**
 * The key of the last comment if it arrived while the page is open. At first, the lesson or post stays in view. A comment
 * that was there before may seem to be new, if its author's device did not know the school's clock.
 */
function useArrival(comments: readonly Listed<Keyed>[], time: Maybe<Time>, isReading: boolean) {
  const [openedAt] = useState(() => schoolTime().getTime());
  const [last, setLast] = useState<string>();
  const stored = comments.filter(({ notSentYet }) => notSentYet === undefined).at(-1)?.key;
  if (isReading && stored !== last) setLast(stored);
  const key = comments.at(-1)?.key;
  return key !== last && time && toDate(time).getTime() >= openedAt ? key : undefined;
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 12 },
});
