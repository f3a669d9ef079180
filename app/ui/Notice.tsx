import { createContext, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from './Button';
import { Late } from './Late';
import { REASONS } from './Message';
import { Text } from './Text';
import type { Reading } from './useLoad';

/** The list around has said already that there is no connection. Otherwise each of its rows would say it once more. */
export const OfflineIsSaid = createContext(false);

/** Says that what is shown may be old or incomplete. Empty if there is no problem. */
export function Notice({ problem, onRetry }: Reading) {
  const isSaid = useContext(OfflineIsSaid) && problem === 'offline';
  return (
    <Late>
      {problem && !isSaid && (
        <View role="alert" style={styles.notice}>
          <Text kind="label" style={styles.reason}>
            {strings(REASONS[problem])}
          </Text>
          {onRetry && <Button title={strings('tryAgain')} variant="quiet" onPress={onRetry} />}
        </View>
      )}
    </Late>
  );
}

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
