/*
 * Asks for the code that was sent to a phone and hands it to `onConfirm`. The form keeps the
 * digits itself, so the parent hears of them only when they are sent. That happens by itself at
 * the sixth digit, or by the arrow.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { CodeDigitsInput } from '@/ui/CodeDigitsInput';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { ArrowButton } from './ArrowButton';

interface Props {
  phone: string;
  onConfirm: (code: string) => void;
  onResend: () => void;
  onBack: () => void;
}

export const ConfirmCodeView = ({ phone, onConfirm, onResend, onBack }: Props) => (
  <Page bar={<GradientHeaderBar title={strings('phoneNumber')} onBack={onBack} />}>
    <ConfirmCodeForm
      prompt={`Enter the 6-digit code sent to you at ${phone}`}
      onConfirm={onConfirm}
      onResend={onResend}
    />
  </Page>
);

/**
 * The prompt is both the visible heading and the label of the input.
 */
interface FormProps extends Pick<Props, 'onConfirm' | 'onResend'> {
  prompt: string;
}

/** Sends the code as soon as its last digit is typed. */
function ConfirmCodeForm({ prompt, onConfirm, onResend }: FormProps) {
  const [code, setCode] = useState('');
  const type = (digits: string) => {
    setCode(digits);
    // Uses `digits`, not `code`: the state changes only with the next drawing, so here `code`
    // still lacks the digit just typed.
    if (digits.length === 6) onConfirm(digits);
  };
  // The arrow sends `code` as it stands, whatever its length, and can send the same six digits
  // again.
  return (
    <>
      <Text kind="heading">{prompt}</Text>
      <CodeDigitsInput autoFocus label={prompt} value={code} onChange={type} />
      <View style={styles.row}>
        <Button title="I didn't receive a code" variant="quiet" isInLine onPress={onResend} />
        <ArrowButton size={54} onPress={() => onConfirm(code)} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingTop: 24 },
});
