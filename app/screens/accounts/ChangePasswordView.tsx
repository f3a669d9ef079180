import { type ComponentRef, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { type Language, strings, type TextKey } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';

export type Fields = Readonly<Record<'currentPassword' | 'password' | 'confirm', string>>;
export type Errors = Partial<Fields>;
type Name = keyof Fields;

interface Props {
  language: Language;
  fields: Fields;
  errors: Errors;
  busy: boolean;
  onField: (name: Name, text: string) => void;
  onFocus: (name: Name) => void;
  onChange: () => Promise<void>;
  onBack: () => void;
}

export function ChangePasswordView({ language, fields, errors, busy, onField, onFocus, onChange, onBack }: Props) {
  const second = useRef<ComponentRef<typeof Input>>(null);
  const third = useRef<ComponentRef<typeof Input>>(null);
  const field = (name: Name, label: TextKey) => ({
    label: `${strings(label)} *`,
    value: fields[name],
    error: errors[name],
    onChange: (text: string) => onField(name, text),
    onFocus: () => onFocus(name),
  });
  return (
    <Page bar={<ModalHeader btnText={strings('back')} language={language} onPress={onBack} />}>
      <Text kind="title" style={styles.title}>
        {strings('changeYourPassword')}
      </Text>
      <Input
        kind="password"
        {...field('currentPassword', 'oldPassword')}
        enterKeyHint="next"
        onSubmitEditing={() => second.current?.focus()}
      />
      <Input
        ref={second}
        kind="newPassword"
        {...field('password', 'newPassword')}
        enterKeyHint="next"
        onSubmitEditing={() => third.current?.focus()}
      />
      <Input
        ref={third}
        kind="newPassword"
        {...field('confirm', 'confirmPassword')}
        enterKeyHint="done"
        onSubmitEditing={() => void onChange()}
      />
      <Text kind="note">
        <Text color={THEME.RED}>* </Text>
        {strings('password6Char')}
      </Text>
      <Button title={strings('Change')} busy={busy} onPress={onChange} style={styles.change} />
    </Page>
  );
}

const styles = StyleSheet.create({ title: { marginBottom: 4 }, change: { marginTop: 12 } });
