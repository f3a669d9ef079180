import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { strings } from '@/foundation/translator';
import { Animation, fetchAnimation, HALF_WINDOW, isFetched } from './Animation';
import { Busy } from './Busy';

const source = LottieAnimations.LOADING_TESTING;
export const fetchLoader = () => fetchAnimation(source);

/**
 * Fills a page that is loading. Its animation is only shown if it is there already: on a slow connection it would delay
 * the page's own content.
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
