import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { useIsOffline } from '@/ui/useIsOffline';

interface Props {
  /** Answers that the school does not have yet. */
  answers: readonly { readonly state: string }[];
  onRetry: () => unknown;
}

/** Warns that answers are not saved, although the page shows them. Empty while they are being sent. */
export function UnsentAnswers({ answers, onRetry }: Props) {
  const isOffline = useIsOffline();
  const isRefused = answers.some(({ state }) => state === 'refused');
  if (!isRefused && !answers.some(({ state }) => state === 'waiting')) return null;
  // A large photo takes a while, and then nothing is wrong with the connection.
  const waitsForLine = isOffline && !isRefused;
  return (
    <Warning
      icon={waitsForLine ? 'wifi-off' : 'alert-circle'}
      text={strings(waitsForLine ? 'answersWait' : 'answersNotSaved')}
    >
      {isRefused && <Button title={strings('tryAgain')} variant="quiet" onPress={onRetry} />}
    </Warning>
  );
}

interface WarningProps {
  icon: IconName;
  text: string;
  children?: ReactNode;
}

/** A warning above the footer of an exam, so that no answer moves when it appears. */
export const Warning = ({ icon, text, children }: WarningProps) => (
  <View role="alert" style={styles.notice}>
    <Icon name={icon} size={20} />
    <Text kind="label" style={styles.text}>
      {text}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
    backgroundColor: THEME.ANSWER_BG,
  },
  text: { flex: 1, paddingVertical: 6 },
});
