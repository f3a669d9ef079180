import { StyleSheet, View } from 'react-native';
import { callNumber, phoneNumbersIn } from '@/foundation/formatUtils';
import type { Campus, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { openLink } from '@/platform/links';
import { openTypedLink } from '@/services/typedLink';
import { ACCENT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { type FeatherName, Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { Section } from '@/views/Section';

interface Props {
  interviewLink: Maybe<string>;
  campus: Maybe<Campus>;
}

/** After a placement test: the interview, and the contacts of the campus. */
export const InterviewCard = ({ interviewLink, campus }: Props) => (
  <Section>
    <Text kind="heading">
      {strings(interviewLink ? 'pleaseJoinVideoConferenceForAnInterviewWithAnExaminer' : 'pmtTestCompleteTitle')}
    </Text>
    {interviewLink ? (
      <Button title={strings('joinVideoConference')} icon="video" onPress={() => openTypedLink(interviewLink)} />
    ) : (
      <Text>{strings('pmtTestInterviewMessage')}</Text>
    )}
    {campus && <Contacts campus={campus} />}
  </Section>
);

const Contacts = ({ campus: { email, phone, address } }: { campus: Campus }) => (
  <View>
    {email ? <Contact icon="mail" text={email} onPress={() => openLink(`mailto:${email}`)} /> : null}
    {phoneNumbersIn(phone).map((part) => {
      const number = part.trim();
      return <Contact key={number} icon="phone" text={number} onPress={() => callNumber(number)} />;
    })}
    {address ? <Contact icon="map-pin" text={address} /> : null}
  </View>
);

function Contact({ icon, text, onPress }: { icon: FeatherName; text: string; onPress?: () => unknown }) {
  const content = (
    <>
      <Icon name={icon} size={18} color={THEME.SUB_TEXT} />
      <Text color={onPress ? ACCENT : THEME.TEXT} style={styles.text}>
        {text}
      </Text>
    </>
  );
  return onPress ? (
    <Touchable onPress={onPress} style={styles.contact}>
      {content}
    </Touchable>
  ) : (
    <View style={styles.contact}>{content}</View>
  );
}

const styles = StyleSheet.create({
  contact: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  text: { flex: 1 },
});
