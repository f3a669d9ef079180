/*
 * Puts a modal with a looping animation over a finished exercise and offers the ways on from
 * there. Closing the modal counts as going home, so onClose and the Home button both end in
 * onHome. The button for the next activity is left out when endLesson is true, which leaves home
 * as the only way on.
 */
import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { THEME } from '@/foundation/theme';
import { Animation, HALF_WINDOW } from '@/ui/Animation';
import { Button } from '@/ui/Button';
import { ModalWindow } from '@/ui/ModalWindow';
import { Text } from '@/ui/Text';

interface Props {
  /** This was the last exercise of the lesson. */
  endLesson: boolean;
  onHome: () => unknown;
  /**
   * Has an effect only while endLesson is false, because the button that calls it is not rendered
   * otherwise.
   */
  onNext?: () => unknown;
}

/** Covers an exercise when it is done. */
export const LessonCompleteOverlay = ({ endLesson, onHome, onNext }: Props) => (
  <ModalWindow open fades label="Awesome" onClose={() => void onHome()} style={styles.shade}>
    <Animation source={LottieAnimations.COMPLETED} loop size={HALF_WINDOW} />
    <Text kind="title" color={THEME.WHITE}>
      Awesome
    </Text>
    <View style={styles.buttons}>
      <Button title="Home" variant="second" onPress={onHome} style={styles.home} />
      {!endLesson && <Button title="Next Activity" colors={[THEME.LINK]} onPress={onNext} />}
    </View>
  </ModalWindow>
);

const styles = StyleSheet.create({
  shade: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, backgroundColor: 'rgba(0,0,0,.85)' },
  buttons: { flexDirection: 'row', gap: 12 },
  home: { minWidth: 140, backgroundColor: THEME.WHITE },
});
