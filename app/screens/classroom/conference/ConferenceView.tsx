import { StyleSheet, Switch, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { Section } from '@/views/Section';

interface Props {
  /** The lecturer gives the address of a meeting. Otherwise the school's service opens a new one. */
  isShared: boolean;
  link: string;
  message: string;
  busy: boolean;
  onShared: (isShared: boolean) => void;
  onLink: (link: string) => void;
  onMessage: (message: string) => void;
  onAnnounce: () => unknown;
  goBack: () => unknown;
}

export const ConferenceView = ({ isShared, link, message, busy, ...on }: Props) => (
  <Page
    bar={<TitleHeaderBar title={strings('conference')} goBack={on.goBack} />}
    footer={
      <Button
        title={strings(isShared ? 'save' : 'createConference')}
        icon={isShared ? undefined : 'video'}
        busy={busy}
        disabled={busy}
        onPress={on.onAnnounce}
      />
    }
  >
    <Section>
      <View style={styles.row}>
        <Icon name="video" color={ACCENT} />
        <Text kind="strong" style={styles.grow}>
          {strings('linkVideo')}
        </Text>
        <Switch
          aria-label={strings('linkVideo')}
          value={isShared}
          onValueChange={on.onShared}
          trackColor={{ true: ACCENT, false: THEME.BORDER_PRIMARY }}
          thumbColor={THEME.WHITE}
          {...whiteWhenOn}
        />
      </View>
      {isShared && (
        <Input kind="plain" multiline placeholder={strings('linkVideo')} value={link} onChange={on.onLink} />
      )}
    </Section>
    <Section>
      <View style={styles.row}>
        <Icon name="edit" color={ACCENT} />
        <Text kind="strong">{strings('message')}</Text>
      </View>
      <Input multiline placeholder={strings('writeAComment')} value={message} onChange={on.onMessage} />
    </Section>
  </Page>
);

// Not a property of React Native, but browsers know it.
const whiteWhenOn: object = { activeThumbColor: THEME.WHITE };

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  grow: { flex: 1 },
});
