/*
 * Shows a black page that plays the film from the route's address, without a phone bar. While the
 * page is open the phone may turn, and leaving it holds the phone upright again. A spinner stands
 * in until the app is idle, then the player mounts and starts. Leaving the player's full screen
 * also leaves the page.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logFailure } from '@/foundation/log';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { whenIdle } from '@/platform/idle';
import { holdPhoneUpright, letTurn } from '@/platform/orientation';
import { Video } from '@/platform/video';
import { Busy } from '@/ui/Busy';
import { useAppNavigation } from '@/ui/navigation';
import { PhoneBar } from '@/ui/PhoneBar';

/** Plays a film in full screen. The phone may be turned. */
export default function AndroidVideosScreen() {
  const { goBack } = useAppNavigation();
  const { uri } = useRoute<RouteProp<Routes, 'ANDROID_VIDEOS_SCREEN'>>().params;
  const [ready, setReady] = useState(false);
  // The empty dependency list ties rotation to the life of the page, not to its renders.
  useEffect(() => {
    letTurn();
    // The player starts after the page is there, so that its animation is smooth.
    whenIdle(() => setReady(true));
    // React runs this as the cleanup when the page closes.
    return holdPhoneUpright;
  }, []);
  return (
    <View style={styles.page}>
      <PhoneBar look="hidden" />
      {ready ? (
        <Video
          address={uri}
          plays
          onLeaveFullScreen={goBack}
          label={strings('video')}
          onError={(error) => logFailure('video', error)}
          style={styles.film}
        />
      ) : (
        <Busy size="large" color={THEME.WHITE} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', backgroundColor: '#000' },
  film: { flex: 1 },
});
