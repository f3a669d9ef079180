import { type ComponentRef, useRef } from 'react';
import { type Language, strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';

interface Props {
  language: Language;
  password: string;
  verifyPassword: string;
  busy: boolean;
  onPassword: (password: string) => void;
  onVerifyPassword: (password: string) => void;
  onCreate: () => Promise<void>;
  onBack: () => void;
}

export function ConfirmPasswordView({ language, password, verifyPassword, busy, ...act }: Props) {
  const secondField = useRef<ComponentRef<typeof Input>>(null);
  return (
    <Page
      bar={<GradientHeaderBar title={strings('setupPassword')} language={language} onBack={act.onBack} />}
      footer={<Button title={strings('createAccount')} busy={busy} disabled={busy} onPress={act.onCreate} />}
    >
      <Input
        kind="newPassword"
        label={`${strings('password')}:`}
        placeholder={strings('enterPassword')}
        value={password}
        onChange={act.onPassword}
        enterKeyHint="next"
        onSubmitEditing={() => secondField.current?.focus()}
      />
      <Input
        ref={secondField}
        kind="newPassword"
        label={`${strings('confirmPassword')}:`}
        placeholder={strings('enterConfirmPassword')}
        value={verifyPassword}
        onChange={act.onVerifyPassword}
        enterKeyHint="done"
        onSubmitEditing={busy ? undefined : () => void act.onCreate()}
      />
    </Page>
  );
}
