import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { ACCENT } from './accent';

const SOON = 200;

/** False during a short task, since things would only jump if they showed it. */
export function useIsLate(busy: boolean, pause = SOON) {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    if (!busy) return;
    const late = setTimeout(() => setLate(true), pause);
    return () => {
      clearTimeout(late);
      setLate(false);
    };
  }, [busy, pause]);
  return isLate;
}

/** A spinner in the middle of a row, card or tile while its press runs. It has a ground of its own, for pictures. */
export const BusySign = () =>
  useIsLate(true) && (
    // Screen readers are told by the row itself, whose name must not change.
    <View aria-hidden testID="busy" style={styles.middle}>
      <View style={styles.ground}>
        <ActivityIndicator size="small" color={ACCENT} />
      </View>
    </View>
  );

const styles = StyleSheet.create({
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  ground: { padding: 4, borderRadius: 14, backgroundColor: THEME.WHITE, boxShadow: SURFACES.floating.boxShadow },
});
