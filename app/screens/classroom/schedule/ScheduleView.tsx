import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { schoolTime } from '@/foundation/schoolTime';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { CenteredHeaderBar } from '@/ui/headers/CenteredHeaderBar';
import { Page } from '@/ui/Page';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';
import { PersonPhoto } from '@/views/PersonPhoto';
import { type SamplePeriod, samplePeriods } from './samplePeriods';
import { WeekStrip } from './WeekStrip';

/** An example of a school day, which is the same for every day of the week. */
export function ScheduleView({ goBack }: { goBack: () => unknown }) {
  const [day, setDay] = useState(schoolTime);
  return (
    <Page bar={<CenteredHeaderBar title={strings('schedule')} onGoBack={goBack} />}>
      <WeekStrip selected={day} onSelect={setDay} />
      {samplePeriods.map((period) => (
        <Period {...period} key={period.key} />
      ))}
    </Page>
  );
}

const Period = ({ teacherName, teacherPhotoUrl, contact, sessionName, ...period }: SamplePeriod) => (
  <Card style={styles.card}>
    <View style={[styles.row, styles.wraps]}>
      <PersonPhoto fileUrl={teacherPhotoUrl} size={45} />
      <View style={sharedStyles.words}>
        <Text kind="strong" numberOfLines={2}>
          {teacherName}
        </Text>
        <Text kind="note">{contact}</Text>
      </View>
      <View style={styles.session}>
        <Text kind="heading" role="none" color={ACCENT}>
          {sessionName}
        </Text>
        <Text kind="label" color={ACCENT} style={styles.small}>
          SESSION
        </Text>
      </View>
    </View>
    <Fact label="Subject:" text={period.subjectName} />
    <Fact label="Grade:" text={period.gradeName} />
    <Fact label="Class:" text={period.class} />
  </Card>
);

const Fact = ({ label, text }: { label: string; text: string }) => (
  <View style={styles.row}>
    <Text kind="note" style={styles.label}>
      {label}
    </Text>
    <Text kind="label" style={styles.grow}>
      {text}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  card: { flexDirection: 'column', alignItems: 'stretch', gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  wraps: { flexWrap: 'wrap' },
  grow: { flex: 1 },
  session: {
    alignItems: 'center',
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: ACCENT_TINT,
  },
  small: { fontSize: THEME.SMALL },
  label: { minWidth: 64 },
});
