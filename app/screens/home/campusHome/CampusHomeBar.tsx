/*
 * Draws the bar that lies over the top of the home page and changes its look with the scrolled
 * distance. Two opposite fades run on the same animated value: the coloured layer and the white
 * label appear while the other label disappears. The page owns that value and writes it, so the
 * bar changes without being rendered again.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { behindWhite } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { ScrolledPhoneBar } from '@/ui/PhoneBar';
import { Picture } from '@/ui/Picture';

interface Props {
  /** The scrolled distance, and the distance at which the bar has its full colour. */
  scrolled: Animated.Value;
  range: number;
  onNotifications: () => void;
}

const COLOUR = behindWhite(THEME.PRIMARY, 3.1);

/** The school's logo and name. The bar gets the school's colour when the page scrolls behind it. */
export function CampusHomeBar({ scrolled, range, onNotifications }: Props) {
  // Gives an opacity that runs between two ends while the page scrolls from 0 to range. With a
  // range of 200 and 50 scrolled, fade([0, 1]) is 0.25 and fade([1, 0]) is 0.75. Clamping holds
  // the ends when the page is pulled down below 0 or scrolled past the range.
  const fade = (outputRange: number[]) => ({
    opacity: scrolled.interpolate({ inputRange: [0, range], outputRange, extrapolate: 'clamp' }),
  });
  // The insets are padding of the bar itself, so the row stays clear of the status bar while the
  // coloured layer, which fills the bar absolutely, still reaches the window's edge.
  const { top, left, right } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingTop: top, paddingLeft: left, paddingRight: right }]}>
      <ScrolledPhoneBar scrolled={scrolled} distance={range / 2} looks={['dark', 'white']} />
      <Animated.View style={[StyleSheet.absoluteFill, styles.colour, fade([0, 1])]} />
      <View style={styles.row}>
        <Picture source={SCHOOL.logo} size={38} />
        <View role="heading" aria-label={SCHOOL.name} style={styles.names}>
          <Animated.View style={[StyleSheet.absoluteFill, fade([1, 0])]}>
            <Picture source={THEME.LABEL_R} width="100%" height={38} />
          </Animated.View>
          <Animated.View style={[StyleSheet.absoluteFill, fade([0, 1])]}>
            <Picture source={THEME.LABEL_W} width="100%" height={38} />
          </Animated.View>
        </View>
        <IconButton
          icon="bell"
          size={20}
          color={THEME.WHITE}
          label={strings('notification')}
          onPress={onNotifications}
          style={styles.bell}
        />
      </View>
    </View>
  );
}

/**
 * The row's height of 55 is also part of the bar's height in `useHeader`, so the two have to
 * change together.
 */
const styles = StyleSheet.create({
  bar: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  colour: { backgroundColor: COLOUR },
  row: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 55,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  names: { flex: 1, height: 38 },
  bell: { backgroundColor: 'rgba(0,0,0,.32)' },
});
