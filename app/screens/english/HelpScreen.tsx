import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { settings } from '@/settings';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Icon, type IconName } from '@/ui/Icon';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';

const entries: readonly { icon: IconName; color: string; title: string; text: string }[] = [
  {
    icon: ['Fontisto', 'direction-sign'],
    color: THEME.PROGRESS,
    title: 'How to Study',
    text: 'Every habit is hard at first. Study a little each day, and soon it is easy.',
  },
  {
    icon: ['Fontisto', 'jekyll'],
    color: THEME.COLOR_WRONG,
    title: 'How to take the test',
    text: 'Master your tests, and good marks will come to you.',
  },
  {
    icon: ['Fontisto', 'ticket-alt'],
    color: THEME.COLOR_CORRECT,
    title: 'How to read the book',
    text: 'Books bring you new words, better grades, imagination and happiness.',
  },
];

/** Help with English exercises. */
export default function HelpScreen() {
  const { goBack } = useAppNavigation();
  return (
    <Page bar={<ModalHeader title="Help" onPress={goBack} />}>
      {settings.tutorialVideo ? (
        <>
          <Text kind="heading">ZUL Tutorial</Text>
          <VideoThumbnailPlayer videoId={settings.tutorialVideo} style={styles.film} />
        </>
      ) : null}
      {entries.map(({ icon, color, title, text }) => (
        <Touchable key={title} style={styles.entry}>
          <View style={styles.icon}>
            <Icon name={icon} size={33} color={color} />
          </View>
          <View style={styles.texts}>
            <Text kind="strong">{title}</Text>
            <Text kind="note">{text}</Text>
          </View>
          <Icon name="chevron-right" color={THEME.SUB_TEXT} />
        </Touchable>
      ))}
    </Page>
  );
}

const styles = StyleSheet.create({
  film: { borderRadius: 6, borderWidth: 1, borderColor: THEME.BORDER_COLOR },
  entry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderColor: THEME.BORDER_LIGHT_COLOR,
  },
  icon: { width: 38, alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
});
