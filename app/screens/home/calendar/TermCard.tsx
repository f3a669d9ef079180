/*
 * Shows a term's name with its first and last day beneath. The days are stored as date keys, which
 * readDay turns into dates and toMidDate into text.
 */
import { StyleSheet, View } from 'react-native';
import { readDay } from '@/foundation/dates';
import { toMidDate } from '@/foundation/formatUtils';
import type { AcademicTerm, DateKey, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Section } from '@/views/Section';

/** A year or a term with its first and last day. */
export const TermCard = ({ term }: { term: AcademicTerm }) => (
  <Section>
    <Text kind="strong" role="heading" style={styles.name}>
      {term.name}
    </Text>
    <Day label={strings('startTerm')} day={term.startDateKey} />
    <Day label={strings('endTerm')} day={term.endDateKey} />
  </Section>
);

/**
 * Renders nothing for a day that is not set, so readDay never receives an empty key and a term
 * with just a start shows one row. The label takes the free width, which lines the dates up on the
 * right.
 */
const Day = ({ label, day }: { label: string; day: Maybe<DateKey> }) =>
  day ? (
    <View style={styles.day}>
      <Icon name="calendar" size={18} color={THEME.SUB_TEXT} />
      <Text kind="note" style={styles.label}>{`${label} (D/M/Y)`}</Text>
      <Text kind="label">{toMidDate(readDay(day))}</Text>
    </View>
  ) : null;

const styles = StyleSheet.create({
  name: { paddingBottom: 10, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  day: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { flex: 1 },
});
