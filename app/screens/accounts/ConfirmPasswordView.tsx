/*
 * Draws two fields for the new password, with the button in the footer. The values live in the
 * parent's form, and this view checks nothing itself. The button and the end of the fields both
 * start `onCreate`.
 */
import { type Language, strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Fields } from '@/ui/Fields';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import type { Form } from '@/ui/useForm';

interface Props {
  language: Language;
  form: Form<{ password: string; verifyPassword: string }>;
  busy: boolean;
  onCreate: () => Promise<void>;
  onBack: () => void;
}

/**
 * `act` gathers the two callbacks. While busy, the button is disabled and the fields lose their
 * `onEnd`, so the keyboard can't start a second creation either.
 */
export const ConfirmPasswordView = ({ language, form, busy, ...act }: Props) => (
  <Page
    bar={<GradientHeaderBar title={strings('setupPassword')} language={language} onBack={act.onBack} />}
    footer={<Button title={strings('createAccount')} busy={busy} disabled={busy} onPress={act.onCreate} />}
  >
    <Fields onEnd={busy ? undefined : act.onCreate}>
      <Input
        kind="newPassword"
        label={`${strings('password')}:`}
        placeholder={strings('enterPassword')}
        {...form.text('password')}
      />
      <Input
        kind="newPassword"
        label={`${strings('confirmPassword')}:`}
        placeholder={strings('enterConfirmPassword')}
        {...form.text('verifyPassword')}
      />
    </Fields>
  </Page>
);
