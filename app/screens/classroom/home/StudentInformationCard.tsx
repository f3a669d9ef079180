import { StyleSheet, View } from 'react-native';
import { displayDate, fromDateKeyToDate } from '@/foundation/commonUtils';
import { textIn } from '@/foundation/formatUtils';
import type { TestingRegistration } from '@/foundation/records';
import { strings, translator } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT } from '@/ui/accent';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Section } from '@/views/Section';

type Glyph = Extract<IconName, readonly ['FontAwesome', unknown]>[1];

function rowsOf(tester: TestingRegistration): readonly (readonly [Glyph, string, string])[] {
  const inLanguage = (record: Parameters<typeof textIn>[1]) => textIn(translator.locale, record);
  const { dobKey, dob, programLevel } = tester;
  const birthday = typeof dobKey === 'number' ? fromDateKeyToDate(dobKey) : dob;
  return [
    ['user', strings('latinName'), tester.full_name ?? ''],
    ['user', strings('khmerName'), `${tester.khmer_last_name ?? ''} ${tester.khmer_first_name ?? ''}`.trim()],
    ['user', strings('gender'), inLanguage(tester.gender)],
    ['vcard', 'Id', tester.serial_id ?? ''],
    ['birthday-cake', strings('dateOfBirth'), displayDate(birthday)],
    ['phone', strings('phoneNumber'), tester.mobile_phone ?? ''],
    ['thumb-tack', strings('campus'), inLanguage(tester.campus)],
    ['thumb-tack', strings('program'), inLanguage(tester.program)],
    ...(programLevel?.grade ? ([['thumb-tack', strings('level'), inLanguage(programLevel.grade)]] as const) : []),
    ['columns', strings('shift'), inLanguage(tester.shift)],
  ];
}

/** What an applicant has entered in the registration. */
export const StudentInformationCard = ({ testingAccount }: { testingAccount: TestingRegistration }) => (
  <Section>
    <Text kind="heading">{strings('informationStudent')}</Text>
    {rowsOf(testingAccount).map(([glyph, label, value]) => (
      <View key={label} style={styles.row}>
        <View style={styles.icon}>
          <Icon name={['FontAwesome', glyph]} size={16} color={ACCENT} />
        </View>
        <View style={styles.texts}>
          <Text kind="strong">{value}</Text>
          <Text kind="note">{label}</Text>
        </View>
      </View>
    ))}
  </Section>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: ACCENT_TINT,
  },
  texts: { flex: 1 },
});
