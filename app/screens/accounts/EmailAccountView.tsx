/*
 * Draws the sign-in form for any kind of account, with the texts looked up by `loginType`. It
 * holds no values: both fields are controlled by the parent, which hears of each change. The
 * button and the end of the fields start the same `onContinue`, and both are off while `busy` is
 * set.
 */
import { StyleSheet, View } from 'react-native';
import type { LoginType } from '@/foundation/routes';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { isTablet } from '@/platform/device';
import { Button } from '@/ui/Button';
import { Fields } from '@/ui/Fields';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { SchoolCreditsFooter } from '@/ui/SchoolCreditsFooter';
import { Text } from '@/ui/Text';
import { accountTypes } from './accountTypes';

interface Props {
  loginType: LoginType;
  language: Language;
  /**
   * Whatever identifies the person, not always an email address: for parents the field shows a
   * phone.
   */
  email: string;
  password: string;
  busy: boolean;
  onEmail: (email: string) => void;
  onPassword: (password: string) => void;
  onContinue: () => Promise<void>;
  onCancel: () => void;
}

/**
 * Only parents get the phone icon, and only for them does the first field not take the focus by
 * itself; the other types get the user icon and can type at once.
 */
export function EmailAccountView({ loginType, language, email, password, busy, ...act }: Props) {
  // Both are keys of texts: `label` becomes the title, `id` the placeholder of the first field.
  // They are translated while drawing, so they follow the language.
  const { label, id } = accountTypes[loginType];
  return (
    <Page bar={<ModalHeader onPress={act.onCancel} btnText={strings('cancel')} isKhmerFont />}>
      <View style={[styles.form, isTablet && styles.onTablet]}>
        <View style={styles.school}>
          <Picture source={SCHOOL.logo} size={75} />
          <Picture source={THEME.LABEL_R} width={200} height={60} style={styles.label} />
        </View>
        <Text kind="title">{strings(label)}</Text>
        <Fields onEnd={busy ? undefined : act.onContinue}>
          <Input
            kind="username"
            icon={loginType === 'PARENT' ? 'phone' : 'user'}
            placeholder={strings(id)}
            value={email}
            onChange={act.onEmail}
            autoFocus={loginType !== 'PARENT'}
          />
          <Input
            kind="password"
            icon="lock"
            placeholder={strings('password')}
            value={password}
            onChange={act.onPassword}
            enterKeyHint="go"
          />
        </Fields>
        <Button
          title={strings('signIn')}
          icon="arrow-right"
          busy={busy}
          disabled={busy}
          onPress={act.onContinue}
          style={styles.continue}
        />
      </View>
      <View style={styles.space} />
      <SchoolCreditsFooter language={language} hideKnownBy />
    </Page>
  );
}

/**
 * `space` takes up the spare height and so pushes the credits to the bottom; on a full page it
 * still keeps 24 between them and the form. `label` may shrink, so the logo beside it keeps its
 * size in a narrow window.
 */
const styles = StyleSheet.create({
  form: { gap: 16 },
  onTablet: { marginHorizontal: 3 * THEME.BODY_HORIZONTAL_24 },
  school: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingBottom: 12 },
  label: { flexShrink: 1 },
  // The arrow points forward, so it stands behind the text.
  continue: { flexDirection: 'row-reverse', marginTop: 8 },
  space: { flexGrow: 1, minHeight: 24 },
});
