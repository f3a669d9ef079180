/*
 * Draws a work of a class as a coloured card with its title, kind, points and due date. The card
 * looks up the student's submission by itself and shows a mark once there is one, so the parent
 * need not know about it. Props that the component doesn't name are gathered in `press` and go on
 * to the touchable, which is how `disabled` and `onPress` reach it.
 */
import { StyleSheet, View } from 'react-native';
import { textIn, toDueDateTime } from '@/foundation/formatUtils';
import type { ClassworkAssignment, CourseClasswork, Maybe } from '@/foundation/records';
import { studentClassworkRef } from '@/foundation/refs/classRefs';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import { Icon } from '@/ui/Icon';
import { Picture } from '@/ui/Picture';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { GradientBehind } from '@/ui/GradientBehind';
import { useDocument } from '../useDocument';

interface Props {
  /**
   * These two keys, together with `uid`, lead to the submission. Nothing else of the work is read
   * from here, since all texts come as props of their own.
   */
  item?: Pick<ClassworkAssignment, 'key' | 'classKey'>;
  /** The student whose submission is checked. */
  uid?: Maybe<string>;
  title: Maybe<string>;
  /**
   * Shown as it stands, whatever the language of the app, when there is no `examType`.
   */
  type?: Maybe<string>;
  /** Replaces the type, and is known in both languages. */
  examType?: CourseClasswork['examType'];
  /** 1 for an exam. */
  typeKey?: number;
  /**
   * Shown without any formatting. If it is missing, the white box stays with its label alone.
   */
  point?: Maybe<number | string>;
  /**
   * Without a date the card shows the `noDateLine` text in its place.
   */
  dueDate?: Maybe<Date>;
  /**
   * Also takes the button role away, so a card that can't be pressed is not announced as a button.
   */
  disabled?: boolean;
  onPress?: () => unknown;
}

/**
 * Compared with `typeKey`, which only picks the colours: 1 gives `ACTIVE_LINE`, while another
 * number or none gives `BLUE_LINE`.
 */
const EXAM = 1;

/** A work in the list of its class. It is marked as soon as the student has done it. */
export function ClassworkCard({ item, uid, title, type, examType, typeKey, point, dueDate, ...press }: Props) {
  // The submission has the same key as the work, within the student's works of that class. That it
  // exists is enough for the mark; its contents are not looked at.
  const done = useDocument(documentIn(studentClassworkRef(uid, item?.classKey), item?.key));
  // `examType` wins even if `type` is given too.
  const kind = examType ? textIn(translator.locale, examType) : type;
  return (
    <Touchable
      {...press}
      role={press.disabled ? 'none' : 'button'}
      style={({ hovered }) => [styles.card, hovered && styles.hovered]}
    >
      <GradientBehind colors={typeKey === EXAM ? THEME.ACTIVE_LINE : THEME.BLUE_LINE} />
      <View style={styles.row}>
        <Picture source={THEME.GRADE_PIC} size={38} />
        <View style={sharedStyles.words}>
          <Text kind="strong" color={THEME.WHITE} numberOfLines={2}>
            {title}
          </Text>
          <Text kind="note" color={THEME.WHITE} numberOfLines={1}>
            {kind}
          </Text>
        </View>
        <View style={styles.point}>
          <Text kind="heading" role="none">
            {point}
          </Text>
          <Text kind="note">{strings('point')}</Text>
        </View>
      </View>
      <View style={styles.row}>
        <Text kind="label" color={THEME.WHITE} style={sharedStyles.words}>
          {dueDate ? `${strings('expiredDate')}: ${toDueDateTime(dueDate)}` : strings('noDateLine')}
        </Text>
        {done && (
          <View style={styles.done}>
            <Icon name="check-circle" size={16} color={THEME.WHITE} />
            <Text kind="label" color={THEME.WHITE}>
              {strings('done')}
            </Text>
          </View>
        )}
      </View>
    </Touchable>
  );
}

/**
 * The gradient lies behind both rows, and hiding the overflow cuts it to the rounded corners.
 */
const styles = StyleSheet.create({
  card: { gap: 10, padding: 14, borderRadius: 16, overflow: 'hidden' },
  hovered: { boxShadow: SURFACES.floating.boxShadow },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  point: {
    minWidth: 54,
    alignItems: 'center',
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
  },
  done: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
