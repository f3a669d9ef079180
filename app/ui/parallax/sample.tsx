import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { THEME } from '@/foundation/theme';
import { Icon, type MaterialName } from '../Icon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';

/** Shown in the header if a page does not give a person. */
export const USER = { name: 'Sok Dara', title: 'Teacher of mathematics', image: IMAGES.AVATAR_ACCOUNT };

type Row = readonly [title: string, icon: MaterialName];

const FACEBOOK_LIST: readonly Row[] = [
  ['Friends', 'people'],
  ['Pictures', 'wallpaper'],
  ['Payment', 'credit-card'],
  ['Nearby', 'location-city'],
  ['Games', 'videogame-asset'],
];
const SLACK_LIST: readonly Row[] = [
  ['Activity', 'bookmark-border'],
  ['Notifications', 'notifications-none'],
  ['Starred Items', 'star-border'],
  ['Your Files', 'cloud-queue'],
];
const GENERIC_LIST: readonly Row[] = [
  ['Edit Profile', 'person'],
  ['Change Password', 'fingerprint'],
  ['Settings', 'settings'],
  ['History', 'history'],
  ['Help', 'help'],
];

/** Shown if a page has no content. */
export const SampleContent = () => (
  <View style={styles.content}>
    {[FACEBOOK_LIST, SLACK_LIST, GENERIC_LIST].map((rows, index) => (
      <View key={index}>
        {rows.map(([title, icon]) => (
          <Touchable key={title} onPress={() => console.log('List item pressed')} style={styles.row}>
            <Icon name={['MaterialIcons', icon]} color={THEME.SUB_TEXT} />
            <Text style={styles.title}>{title}</Text>
            <Icon name="chevron-right" color={THEME.BG_PRIMARY} />
          </Touchable>
        ))}
      </View>
    ))}
    <Touchable onPress={() => console.log('Logout Pressed')} style={[styles.row, styles.last]}>
      <Text kind="strong" color={THEME.RED} style={[styles.title, styles.middle]}>
        LOGOUT
      </Text>
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  content: { gap: 20, paddingVertical: 20, backgroundColor: 'rgba(247,247,250,1)' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 50,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
    borderBottomWidth: 1,
    borderColor: THEME.BORDER_COLOR,
    backgroundColor: THEME.WHITE,
  },
  last: { marginBottom: 15 },
  title: { flex: 1 },
  middle: { textAlign: 'center' },
});
