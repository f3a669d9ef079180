/*
 * Draws one notification as a card that can be pressed: a round gradient badge with an icon, then
 * title, description and age. The type text of the notification picks the badge from the table in
 * `kinds`, and the rest comes straight from the record.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { fromNow } from '@/foundation/commonUtils';
import type { SchoolNotification } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import type { Language } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { notificationType, otherType } from './kinds';

interface Props {
  notification: SchoolNotification;
  language: Language;
  onPress: () => void;
}

export function NotificationItem({ notification, language, onPress }: Props) {
  const { notification_type, notify_detail, create_date } = notification;
  // Both a missing type and a text that the table lacks end at otherType. For example, `EVENT`
  // gives the star, while no type at all looks up an empty key, finds nothing and gives the
  // general badge.
  const { colors, icon } = notificationType[notification_type?.text ?? ''] ?? otherType;
  return (
    <Card onPress={onPress} style={styles.card}>
      <LinearGradient colors={colors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.badge}>
        <Icon name={icon} size={20} color={THEME.WHITE} />
      </LinearGradient>
      <View style={styles.texts}>
        <Text kind="strong" numberOfLines={1}>
          {notify_detail?.title}
        </Text>
        <Text kind="note" numberOfLines={2}>
          {notify_detail?.description}
        </Text>
        <Text kind="label" color={ACCENT}>
          {fromNow(create_date, language === 'kh')}
        </Text>
      </View>
    </Card>
  );
}

/**
 * The radius of 19 is half of 38, which makes the badge a circle. Change the three numbers
 * together.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'flex-start' },
  badge: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: 19 },
  texts: { flex: 1, gap: 2 },
});
