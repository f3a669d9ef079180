import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { strings } from '@/foundation/translator';
import { Animation, fetchAnimation, HALF_WINDOW, isFetched } from './Animation';
import { Busy } from './Busy';

const source = LottieAnimations.LOADING_TESTING;
export const fetchLoader = () => fetchAnimation(source);

/**
 * Fills a page that has nothing to show yet. Its animation is never fetched for that: on a slow line it would hold up
 * what the page waits for.
 */
export function LottieLoader({ loop = true }: { loop?: boolean }) {
  const [isReady] = useState(() => isFetched(source));
  if (!isReady) {
    return (
      <View style={styles.loader}>
        <Busy size="large" />
      </View>
    );
  }
  return (
    <View accessible role="progressbar" aria-label={strings('loading')} style={styles.loader}>
      <Animation source={source} loop={loop} size={HALF_WINDOW} />
    </View>
  );
}

const styles = StyleSheet.create({ loader: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
