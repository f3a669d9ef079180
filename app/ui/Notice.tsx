import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from './Button';
import { REASONS } from './Message';
import { Text } from './Text';
import type { Reading } from './useLoad';

/** Says that what is shown may be old or incomplete. Empty if there is no problem. */
export const Notice = ({ problem, onRetry }: Reading) =>
  problem && (
    <View role="alert" style={styles.notice}>
      <Text kind="label" style={styles.reason}>
        {strings(REASONS[problem])}
      </Text>
      {onRetry && <Button title={strings('tryAgain')} variant="quiet" onPress={onRetry} />}
    </View>
  );

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 14,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.ANSWER_BG,
  },
  reason: { flex: 1, paddingVertical: 10 },
});
