/*
 * Fills the page while there is no file to show: an empty outline during loading, or a message
 * with a way back after a failure. Only a missing file brings the advice to check the connection,
 * since a broken one did arrive.
 */
import { StyleSheet, View } from 'react-native';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { column } from '@/ui/column';
import { Message } from '@/ui/Message';
import { ItemPlaceholder } from '@/ui/placeholders/ItemPlaceholder';
import type { ReadingProblem } from './useReadingFile';

interface Props {
  /**
   * Undefined means that loading still goes on.
   */
  problem?: ReadingProblem;
  /**
   * useReadingFile leaves this out for a broken file whose address is not on the web.
   */
  onRetry?: () => void;
  goBack: () => unknown;
}

/** Shown while a book or document is loading, and if that fails. */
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
      <ItemPlaceholder />
    </View>
  );

const styles = StyleSheet.create({ waiting: { ...column, flex: 1, padding: 24 } });
