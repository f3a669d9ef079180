/*
 * Draws the form for a new password from values that its parent holds. The three inputs get their
 * props from `field`, which ties each one to its name in the form. The button and the end of the
 * fields both lead to `onChange`, but while `busy` is set the fields have no such action.
 */
import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { type Language, strings, type TextKey } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Fields } from '@/ui/Fields';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Form } from '@/ui/useForm';

/**
 * These keys are also the names of the form's values, so `field` can use one name to read, mark
 * and change.
 */
type Passwords = Record<'currentPassword' | 'password' | 'confirm', string>;

interface Props {
  language: Language;
  form: Form<Passwords>;
  busy: boolean;
  onChange: () => Promise<void>;
  onBack: () => void;
}

export function ChangePasswordView({ language, form, busy, onChange, onBack }: Props) {
  // `form.text(name)` is spread first, so the label and the two handlers below win over props of
  // the same name.
  const field = (name: keyof Passwords, label: TextKey) => ({
    ...form.text(name),
    label: `${strings(label)} *`,
    onFocus: () => form.unmark(name),
    onChange(text: string) {
      // Typing takes the error away too, since it may outlast the focus when the page itself led
      // to the field.
      form.unmark(name);
      form.change({ [name]: text });
    },
  });
  return (
    <Page bar={<ModalHeader btnText={strings('back')} language={language} onPress={onBack} />}>
      <Text kind="title" style={styles.title}>
        {strings('changeYourPassword')}
      </Text>
      <Fields onEnd={busy ? undefined : onChange}>
        <Input kind="password" {...field('currentPassword', 'oldPassword')} />
        <Input kind="newPassword" {...field('password', 'newPassword')} />
        <Input kind="newPassword" {...field('confirm', 'confirmPassword')} />
      </Fields>
      <Text kind="note">
        <Text color={THEME.RED}>* </Text>
        {strings('password6Char')}
      </Text>
      <Button title={strings('Change')} busy={busy} onPress={onChange} style={styles.change} />
    </Page>
  );
}

const styles = StyleSheet.create({ title: { marginBottom: 4 }, change: { marginTop: 12 } });
