/*
 * Draws the lecturer's edit page: photo, name, phone and email, with a save button below. Typed
 * text goes into the form object of the screen, while the photo has its own callback and progress
 * flag and does not wait for save. The name is only shown and can't be edited here.
 */
import { StyleSheet } from 'react-native';
import { nameIn } from '@/foundation/formatUtils';
import type { Account } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { AvatarPicker } from '@/ui/AvatarPicker';
import { Button } from '@/ui/Button';
import { Fields } from '@/ui/Fields';
import { PrimaryHeaderBar } from '@/ui/headers/PrimaryHeaderBar';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Form } from '@/ui/useForm';

interface Props {
  account: Account;
  language: Language;
  /**
   * The field names must match those given to form.text below.
   */
  form: Form<{ phoneNumber: string; email: string }>;
  uploading: boolean;
  /**
   * Shuts both ways to save at once: the button is disabled, and Fields loses its onEnd. Blocking
   * just the button would leave the end of the fields able to send the same changes twice.
   */
  saving: boolean;
  onChangePhoto: () => void;
  onSave: () => Promise<void>;
  onBack: () => void;
}

export const UpdateProfileLecturerView = ({ account, language, form, uploading, saving, ...act }: Props) => (
  <Page
    bar={<PrimaryHeaderBar title={strings('updateProfileLecturer')} language={language} goBack={act.onBack} />}
    footer={<Button title={strings('save')} busy={saving} disabled={saving} onPress={act.onSave} style={styles.save} />}
  >
    <AvatarPicker
      avatar={account.fileUrl || THEME.AVATAR_ACCOUNT}
      uploading={uploading}
      onChangePhoto={act.onChangePhoto}
    />
    <Text kind="heading" style={styles.name}>
      {nameIn(language, account).toUpperCase()}
    </Text>
    <Fields onEnd={saving ? undefined : act.onSave}>
      <Input kind="phone" label={strings('phone')} placeholder={strings('phone')} {...form.text('phoneNumber')} />
      <Input kind="email" label={strings('email')} placeholder={strings('email')} {...form.text('email')} />
    </Fields>
  </Page>
);

const styles = StyleSheet.create({
  name: { textAlign: 'center', paddingVertical: 8 },
  // The spinner stands behind the text.
  save: { flexDirection: 'row-reverse' },
});
