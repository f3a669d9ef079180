import { type ComponentRef, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { nameIn } from '@/foundation/formatUtils';
import type { Account } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { AvatarPicker } from '@/ui/AvatarPicker';
import { Button } from '@/ui/Button';
import { PrimaryHeaderBar } from '@/ui/headers/PrimaryHeaderBar';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';

interface Props {
  account: Account;
  language: Language;
  phoneNumber: string;
  email: string;
  uploading: boolean;
  saving: boolean;
  onPhoneNumber: (phone: string) => void;
  onEmail: (email: string) => void;
  onChangePhoto: () => void;
  onSave: () => Promise<void>;
  onBack: () => void;
}

export function UpdateProfileLecturerView({ account, language, phoneNumber, email, uploading, saving, ...act }: Props) {
  const emailField = useRef<ComponentRef<typeof Input>>(null);
  return (
    <Page
      bar={<PrimaryHeaderBar title={strings('updateProfileLecturer')} language={language} goBack={act.onBack} />}
      footer={
        <Button title={strings('save')} busy={saving} disabled={saving} onPress={act.onSave} style={styles.save} />
      }
    >
      <AvatarPicker
        avatar={account.fileUrl || THEME.AVATAR_ACCOUNT}
        uploading={uploading}
        onChangePhoto={act.onChangePhoto}
      />
      <Text kind="heading" style={styles.name}>
        {nameIn(language, account).toUpperCase()}
      </Text>
      <Input
        kind="phone"
        label={strings('phone')}
        placeholder={strings('phone')}
        value={phoneNumber}
        onChange={act.onPhoneNumber}
        enterKeyHint="next"
        onSubmitEditing={() => emailField.current?.focus()}
      />
      <Input
        ref={emailField}
        kind="email"
        label={strings('email')}
        placeholder={strings('email')}
        value={email}
        onChange={act.onEmail}
        enterKeyHint="done"
        onSubmitEditing={saving ? undefined : () => void act.onSave()}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  name: { textAlign: 'center', paddingVertical: 8 },
  // The spinner stands at its end.
  save: { flexDirection: 'row-reverse' },
});
