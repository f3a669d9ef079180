/*
 * Thanks the student with a text and an animation, and leaves the way out to the caller's `onBack`
 * in the footer.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Animation } from '@/ui/Animation';
import { Button } from '@/ui/Button';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';

/** Shown after an exam or a homework. */
export function ExamFinishedView({ onBack }: { onBack: () => unknown }) {
  const { width, height } = useWindowDimensions();
  // The smallest of three limits sizes the animation: a window of 390 × 844 gives 325 from its
  // width, turned to 844 × 390 it gives 195 from its height, and large windows stop at 420.
  return (
    <Page footer={<Button title={strings('hadDone')} onPress={onBack} />}>
      <View style={styles.middle}>
        <Text kind="title" style={styles.thanks}>
          {strings('thankForYourEfforts')}
        </Text>
        <Animation source={LottieAnimations.GOOD_JOB} size={Math.min(width / 1.2, height / 2, 420)} />
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, paddingTop: THEME.BODY_HORIZONTAL_24 },
  thanks: { textAlign: 'center' },
});
