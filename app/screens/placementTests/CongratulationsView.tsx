import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { strings } from '@/foundation/translator';
import { Animation } from '@/ui/Animation';
import { Button } from '@/ui/Button';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';

const capitalize = (text: string) => text.replace(/(^|\s)\S/g, (letter) => letter.toUpperCase());

/** Shown after a placement test. */
export function CongratulationsView({ onAccount }: { onAccount: () => unknown }) {
  const { height } = useWindowDimensions();
  return (
    <View style={styles.page}>
      <Page footer={<Button title={capitalize(strings('goToMyAccount'))} onPress={onAccount} />}>
        <View style={styles.middle}>
          <Animation source={LottieAnimations.PRIZE} size={height / 3.5} />
          <Text kind="title" style={styles.text}>
            {strings('congratulations')}
          </Text>
          <Text style={styles.text}>{strings('completedPlacementTestSuccessFully')}</Text>
        </View>
      </Page>
      <Animation source={LottieAnimations.CONGRATULATIONS} fit="cover" style={StyleSheet.absoluteFill} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  text: { textAlign: 'center' },
});
