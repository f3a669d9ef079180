/*
 * Lays a layer over the exam while its work is handed in. The caller's `state` alone decides what
 * is drawn: a loading overlay, a card that waits for the connection, or a card with a button to
 * try again. Nothing is kept here, so the cover goes away only when the caller stops drawing it.
 */
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Busy } from '@/ui/Busy';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { Text } from '@/ui/Text';

interface Props {
  /** The work is being sent, waits for a connection, or was refused. */
  state: 'going' | 'waiting' | 'refused';
  onRetry: () => unknown;
}

/** Covers an exam that is being handed in, so that it can't be changed any more. */
export function ExamCover({ state, onRetry }: Props) {
  if (state === 'going') return <LoadingOverlay />;
  // Every state other than 'going' and 'waiting' would be drawn as refused, so a new one needs its
  // own branch. The retry button is absent while waiting.
  const isWaiting = state === 'waiting';
  return (
    <View role="alert" style={styles.cover}>
      <View style={styles.card}>
        <Icon name={isWaiting ? 'wifi-off' : 'alert-circle'} size={34} />
        <Text kind="heading" role="none" style={styles.text}>
          {strings(isWaiting ? 'handInWaits' : 'handInRefused')}
        </Text>
        <Text style={styles.text}>{strings(isWaiting ? 'handInWaitsNote' : 'handInRefusedNote')}</Text>
        {isWaiting ? <Busy /> : <Button title={strings('tryAgain')} onPress={onRetry} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(32,33,54,.42)',
  },
  card: {
    alignItems: 'center',
    gap: 14,
    width: '100%',
    maxWidth: 400,
    padding: 24,
    borderRadius: 20,
    backgroundColor: THEME.WHITE,
  },
  text: { textAlign: 'center' },
});
