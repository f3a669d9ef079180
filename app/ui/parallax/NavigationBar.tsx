import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { THEME } from '@/foundation/theme';
import { useColumn } from '../column';
import { Icon, type IconName } from '../Icon';
import { sharedStyles } from '../sharedStyles';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { USER } from './sample';

interface BarIcon {
  name?: IconName;
  /** Says what the button does, for screen readers. */
  label: string;
  color?: string;
  size?: number;
}

export interface BarProps {
  navBarTitle?: string;
  navBarTitleColor?: string;
  /** Replaces the title. */
  navBarTitleComponent?: ReactNode;
  /** The colour of the bar after the header has scrolled away. */
  navBarColor?: string;
  /** Content for both ends. Without it, there is room for two icons. */
  navBarView?: { readonly Left?: ReactNode; readonly Right?: ReactNode };
  leftIcon?: BarIcon;
  rightIcon?: BarIcon;
  leftIconOnPress?: () => unknown;
  rightIconOnPress?: () => unknown;
  leftIconUnderlayColor?: string;
  rightIconUnderlayColor?: string;
  /** Style of the left icon's place. Its top padding applies to the whole bar. */
  headerStyle?: StyleProp<ViewStyle>;
}

interface Props extends BarProps {
  /** The opacity of the title and the background. */
  fades: { readonly opacity: Animated.AnimatedInterpolation<number> };
  onHeight: (height: number) => void;
}

/**
 * A bar at the top of the page. Its ends are always visible, while title and background appear when the header scrolls
 * away.
 */
export function NavigationBar({ fades, onHeight, navBarView, headerStyle, ...rest }: Props) {
  const { top } = useSafeAreaInsets();
  const { side } = useColumn();
  const { paddingTop = 0, ...leftStyle } = StyleSheet.flatten(headerStyle) ?? {};
  const { leftIcon, leftIconOnPress = pressed('Left'), leftIconUnderlayColor } = rest;
  const { rightIcon, rightIconOnPress = pressed('Right'), rightIconUnderlayColor } = rest;
  return (
    <View
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={[styles.bar, { paddingTop: top + Number(paddingTop), paddingHorizontal: side + THEME.BODY_HORIZONTAL }]}
    >
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          { backgroundColor: rest.navBarColor ?? 'rgba(0, 0, 0, 1.0)' },
          navBarView && sharedStyles.headerStickyShadow,
          fades,
        ]}
      />
      {navBarView ? (
        navBarView.Left
      ) : (
        <View style={[styles.end, leftStyle]}>
          {leftIcon && (
            <BarButton usual="menu" underlay={leftIconUnderlayColor} onPress={leftIconOnPress} {...leftIcon} />
          )}
        </View>
      )}
      <Animated.View style={[styles.title, !navBarView && styles.middle, fades]}>
        {rest.navBarTitleComponent ?? (
          <Text caption kind="heading" numberOfLines={1} color={rest.navBarTitleColor ?? 'white'} style={styles.text}>
            {rest.navBarTitle ?? USER.name}
          </Text>
        )}
      </Animated.View>
      {navBarView ? (
        navBarView.Right
      ) : (
        <View style={styles.end}>
          {rightIcon && (
            <BarButton usual="present" underlay={rightIconUnderlayColor} onPress={rightIconOnPress} {...rightIcon} />
          )}
        </View>
      )}
    </View>
  );
}

const pressed = (side: string) => () => console.log(`${side} icon pressed`);

interface BarButtonProps extends BarIcon {
  usual: 'menu' | 'present';
  underlay?: string;
  onPress: () => unknown;
}

const BarButton = ({ usual, underlay, onPress, name, label, color = 'white', size = 23 }: BarButtonProps) => (
  <Touchable
    aria-label={label}
    onPress={onPress}
    style={(now) => [styles.button, now.pressed && { backgroundColor: underlay }]}
  >
    <Icon name={name ?? ['SimpleLineIcons', usual]} size={size} color={color} />
  </Touchable>
);

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    width: '100%',
    minHeight: 50,
    pointerEvents: 'box-none',
  },
  end: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, pointerEvents: 'box-none' },
  middle: { flex: 5, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 18 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
});
