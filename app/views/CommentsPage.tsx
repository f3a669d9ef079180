import { type ReactElement, type ReactNode, useEffect, useRef, useState } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';
import type { Keyed } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';

interface Props<Comment extends Keyed> {
  reading: Reading;
  /** Oldest first. */
  comments: readonly Comment[];
  renderComment: (comment: Comment) => ReactElement;
  /** The field for a new comment. People who can only read have none. */
  box?: ReactNode;
  btnText?: string;
  goBack: () => unknown;
  /** The time of the latest comment. */
  latest?: Date;
  /** The lesson or post that the comments are about. */
  children: ReactNode;
}

/** A lesson or a post with its comments. */
export function CommentsPage<Comment extends Keyed>({ comments, renderComment, latest, ...rest }: Props<Comment>) {
  return (
    <Page scrolls={false} bar={<ModalHeader onPress={rest.goBack} btnText={rest.btnText} />} footer={rest.box}>
      <List
        {...rest.reading}
        ref={useNewOnesInSight<Comment>(latest)}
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

/** Scrolls to a comment that arrives while the page is open. At first, the lesson or post stays in view. */
function useNewOnesInSight<Comment>(latest?: Date) {
  const list = useRef<FlatList<Comment>>(null);
  const [openedAt] = useState(Date.now);
  const time = latest?.getTime() ?? 0;
  useEffect(() => {
    if (time < openedAt) return;
    const drawn = setTimeout(() => list.current?.scrollToEnd({ animated: true }), 200);
    return () => clearTimeout(drawn);
  }, [time, openedAt]);
  return list;
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 12 },
});
