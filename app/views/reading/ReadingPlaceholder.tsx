import { StyleSheet, View } from 'react-native';
import { strings } from '@/foundation/translator';
import { Busy } from '@/ui/Busy';
import { Button } from '@/ui/Button';
import { Message } from '@/ui/Message';
import type { ReadingProblem } from './useReadingFile';

interface Props {
  problem?: ReadingProblem;
  onRetry?: () => void;
  goBack: () => unknown;
}

/** Stands where a book or a document would, while it is on its way and when it can't be had. */
export const ReadingPlaceholder = ({ problem, onRetry, goBack }: Props) =>
  problem ? (
    <Message
      kind="failed"
      text={strings('fileUnavailable')}
      note={problem === 'missing' ? strings('checkConnection') : undefined}
      onRetry={onRetry}
    >
      <Button title={strings('back')} variant="quiet" onPress={goBack} />
    </Message>
  ) : (
    <View style={styles.waiting}>
      <Busy size="large" />
    </View>
  );

const styles = StyleSheet.create({ waiting: { flex: 1, justifyContent: 'center' } });
