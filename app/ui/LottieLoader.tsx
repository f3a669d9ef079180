import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { strings } from '@/foundation/translator';
import { Animation, HALF_WINDOW } from './Animation';
import { Busy } from './Busy';

/** Fills a page that has nothing to show yet. */
export const LottieLoader = ({ loop = true }: { loop?: boolean }) => (
  <View accessible role="progressbar" aria-label={strings('loading')} style={styles.loader}>
    <Animation source={LottieAnimations.LOADING_TESTING} loop={loop} size={HALF_WINDOW}>
      <Busy size="large" />
    </Animation>
  </View>
);

const styles = StyleSheet.create({ loader: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
