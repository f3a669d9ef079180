import { useEffect, useState, useSyncExternalStore } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { banner, type Notification } from '@/platform/notifications';
import { catchSecondTap } from '@/platform/taps';
import { IconButton } from './Button';
import { Picture } from './Picture';
import { Text } from './Text';
import { Touchable } from './Touchable';

const STAYS = 8000;

/** Shows notifications where the system doesn't. It stands once in the app, above all pages. */
export function NotificationBanner() {
  const shown = useSyncExternalStore(banner.subscribe, banner.current, banner.current);
  return shown && <Shown key={`${shown.title}\n${shown.body}`} notification={shown} />;
}

function Shown({ notification }: { notification: Notification }) {
  const { top } = useSafeAreaInsets();
  const [arrival] = useState(() => new Animated.Value(0));
  function close(touched?: boolean) {
    catchSecondTap();
    banner.close(notification, touched);
  }

  useEffect(() => {
    Animated.timing(arrival, { toValue: 1, duration: 220, useNativeDriver: false }).start();
  }, [arrival]);
  useEffect(() => {
    const timer = setTimeout(() => banner.close(notification), STAYS);
    return () => clearTimeout(timer);
  }, [notification]);

  const { title, body } = notification;
  const down = arrival.interpolate({ inputRange: [0, 1], outputRange: [-80, 0] });
  return (
    <View style={[styles.place, { top: top + 10 }]}>
      <Animated.View role="alert" style={[styles.banner, { opacity: arrival, transform: [{ translateY: down }] }]}>
        <Touchable onPress={() => close(true)} style={styles.message}>
          <Picture source={SCHOOL.logo} size={40} />
          <View style={styles.texts}>
            <Text kind="strong" numberOfLines={1}>
              {title}
            </Text>
            {body ? (
              <Text kind="note" numberOfLines={2}>
                {body}
              </Text>
            ) : null}
          </View>
        </Touchable>
        <IconButton icon="x" label={strings('close')} size={20} color={THEME.SUB_TEXT} onPress={() => close()} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  // The page beside the banner can still be used.
  place: { position: 'absolute', left: 12, right: 12, alignItems: 'center', pointerEvents: 'box-none' },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    maxWidth: 440,
    paddingRight: 6,
    ...SURFACES.floating,
  },
  message: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, borderRadius: 20 },
  texts: { flex: 1 },
});
