/*
 * Shows a header with a back button, an animation, the page name and a note that there is no
 * information. The name comes from the route and is used twice, in the header and under the
 * animation, so a caller can use this one screen for different pages by passing another name.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Animation, HALF_WINDOW } from '@/ui/Animation';
import { column } from '@/ui/column';
import { BackTitle } from '@/ui/headers/BackTitle';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';

/** For a page that has no content yet. */
export default function EmptyScreen() {
  const { goBack } = useAppNavigation();
  // A route opened without params gives undefined here, and destructuring that would throw. The
  // empty object lets the default name apply instead.
  const { pageName = '' } = useRoute<RouteProp<Routes, 'EMPTY_SCREEN'>>().params ?? {};
  return (
    <Page
      bar={
        <SafeAreaContainer edges={['top', 'left', 'right']}>
          <View style={styles.header}>
            <BackTitle title={pageName} onBack={goBack} />
          </View>
        </SafeAreaContainer>
      }
    >
      <View style={styles.body}>
        <Animation source={LottieAnimations.EMPTYBOX} size={HALF_WINDOW} />
        <Text kind="title" style={styles.name}>
          {pageName}
        </Text>
        <Text style={styles.note}>{strings('noInformation')}</Text>
      </View>
    </Page>
  );
}

/**
 * The column styles are spread first, so the row direction after them wins.
 */
const styles = StyleSheet.create({
  header: { ...column, flexDirection: 'row', padding: THEME.BODY_HORIZONTAL_18 },
  body: { alignItems: 'center', paddingTop: THEME.BODY_HORIZONTAL_18 },
  name: { marginTop: THEME.BODY_HORIZONTAL, fontSize: THEME.FONT_H3, textAlign: 'center' },
  note: { fontSize: THEME.FONT_H6 },
});
