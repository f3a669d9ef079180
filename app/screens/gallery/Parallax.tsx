/*
 * Shows one parallax header in three states and lets buttons switch between them. `state` picks
 * one of three returns in `Parallax`; the row of buttons is built first and handed as children to
 * two of them, and the remaining one goes back through its right icon. `Account` holds the fullest
 * variant, with cover, bar, avatar and enough rows below to scroll.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { AvatarPicker } from '@/ui/AvatarPicker';
import { Button } from '@/ui/Button';
import { ListItemPlaceholder } from '@/ui/placeholders/ListItemPlaceholder';
import { ParallaxHeaderScrollView } from '@/ui/parallax/ParallaxHeaderScrollView';
import { Picture } from '@/ui/Picture';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';

/**
 * `as const` keeps the names as literals, so the state's type is their union. A name added here
 * gets a button by itself, but it lands in the last return of `Parallax` until it has a branch.
 */
const states = ['account', 'sample', 'no picture'] as const;

export function Parallax() {
  const [state, setState] = useState<(typeof states)[number]>('account');
  const choice = (
    <View style={sharedStyles.rowsWrap}>
      {states.map((name) => (
        <Button key={name} title={name} variant="second" style={styles.button} onPress={() => setState(name)} />
      ))}
    </View>
  );
  if (state === 'account') return <Account>{choice}</Account>;
  if (state === 'no picture') {
    return <ParallaxHeaderScrollView backgroundSource={null}>{choice}</ParallaxHeaderScrollView>;
  }
  // Reached for 'sample'. This header gets no children and therefore no choice buttons, so the
  // right icon is what sets the state back to 'account'.
  return (
    <ParallaxHeaderScrollView
      leftIcon={{ label: 'Menu' }}
      rightIcon={{ label: 'Back to the account', name: 'x' }}
      rightIconOnPress={() => setState('account')}
    />
  );
}

/**
 * The height follows the screen: a viewport 850 high gives a header of 850 / 1.7 = 500. The index
 * can serve as key for the twelve rows because their number and order are fixed.
 */
const Account = ({ children }: { children: ReactNode }) => (
  <ParallaxHeaderScrollView
    backgroundSource={IMAGES.PROFILE_COVER}
    windowHeight={THEME.VIEW_PORT_HEIGHT / 1.7}
    navBarColor="rgba(255,255,255,0.97)"
    navBarView={{ Left: <Picture source={SCHOOL.label_r} width={130} height={40} /> }}
    navBarTitleComponent={<Picture source={IMAGES.AVATAR_ACCOUNT} size={32} round />}
    headerView={
      <View style={styles.header}>
        <AvatarPicker avatar={IMAGES.AVATAR_ACCOUNT} update />
        <Text kind="title" color={THEME.WHITE}>
          សុខ ដារ៉ា
        </Text>
      </View>
    }
  >
    {children}
    {Array.from({ length: 12 }, (_, index) => (
      <ListItemPlaceholder key={index} />
    ))}
  </ParallaxHeaderScrollView>
);

const styles = StyleSheet.create({
  button: { margin: 6 },
  header: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
});
