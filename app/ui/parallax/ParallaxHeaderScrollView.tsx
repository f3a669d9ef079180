import { type ReactNode, type Ref, useMemo, useState } from 'react';
import {
  Animated,
  type ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { IMAGES } from '@/foundation/images';
import { THEME } from '@/foundation/theme';
import { driver } from '../motion';
import { useBottomRoom } from '../bottomRoom';
import { ScrolledPhoneBar } from '../PhoneBar';
import { Picture, type PictureProps } from '../Picture';
import { TouchesBelow, useTouches } from '../Late';
import { useScrolling } from '../Scroller';
import { Text } from '../Text';
import { barFades, pictureMoves } from './moves';
import { type BarProps, NavigationBar } from './NavigationBar';
import { SampleContent, USER } from './sample';
import { column } from '../column';

const HALF_WINDOW_HEIGHT = THEME.VIEW_PORT_HEIGHT / 2;
const DEFAULT_NAVBAR_HEIGHT = 65;

interface HeaderProps {
  /** The height of the picture: at least twice that of the bar. */
  windowHeight?: number;
  /** The height of the picture that is covered by the content at first. */
  navBarHeight?: number;
  /** Replaces the person with name and title. */
  headerView?: ReactNode;
  headerViewStyle?: StyleProp<ViewStyle>;
  userImage?: PictureProps['source'];
  userName?: string;
  userTitle?: string;
}

interface Props
  extends BarProps, HeaderProps, Omit<ScrollViewProps, 'onScroll' | 'scrollEventThrottle' | 'style' | 'ref'> {
  /** Lets the page call `scrollTo`. */
  ref?: Ref<ScrollView>;
  /** The picture behind the header. With `null` there is no picture, no header and no bar. */
  backgroundSource?: PictureProps['source'];
  onBackgroundLoadEnd?: () => void;
  onBackgroundLoadError?: () => void;
  /** Style of the view around the content. */
  scrollableViewStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A page below a large picture. The picture scrolls more slowly than the page, and gives way to a bar. */
export function ParallaxHeaderScrollView({ ref, style, ...props }: Props) {
  const { backgroundSource = IMAGES.SAMPLE_PICTURE, windowHeight = HALF_WINDOW_HEIGHT } = props;
  const [scrolled] = useState(() => new Animated.Value(0));
  const [barHeight, setBarHeight] = useState(100);
  const bottom = useBottomRoom();
  const scrolling = useScrolling(props);
  const { touches, hearing, look } = useTouches();
  const hasHeader = Boolean(windowHeight && backgroundSource);
  const { picture, bar, onScroll } = useMemo(
    () => ({
      picture: pictureMoves(scrolled, windowHeight),
      bar: barFades(scrolled, windowHeight, barHeight),
      onScroll: Animated.event([{ nativeEvent: { contentOffset: { y: scrolled } } }], driver),
    }),
    [scrolled, windowHeight, barHeight],
  );
  return (
    <View style={[styles.page, style]}>
      {hasHeader && (
        <>
          <Animated.View style={[styles.picture, { height: windowHeight }, picture]}>
            <Picture
              source={backgroundSource}
              fit="cover"
              onLoad={props.onBackgroundLoadEnd}
              onError={props.onBackgroundLoadError}
              style={styles.all}
            />
          </Animated.View>
          <NavigationBar {...props} fades={bar} onHeight={setBarHeight} />
          {/* Only the usual colour of the bar is dark. */}
          <ScrolledPhoneBar
            scrolled={scrolled}
            distance={(windowHeight - 2 * barHeight) / 2}
            looks={['white', props.navBarColor ? 'dark' : 'white']}
          />
        </>
      )}
      <TouchesBelow value={touches}>
        <Animated.ScrollView
          {...hearing}
          {...scrolling}
          contentContainerStyle={[styles.grow, props.contentContainerStyle, look]}
          ref={ref}
          onScroll={onScroll}
          scrollEventThrottle={16}
        >
          {hasHeader && <Header {...props} windowHeight={windowHeight} />}
          <View style={[styles.content, { paddingBottom: bottom }, props.scrollableViewStyle]}>
            <View style={styles.column}>{props.children ?? <SampleContent />}</View>
          </View>
        </Animated.ScrollView>
      </TouchesBelow>
    </View>
  );
}

function Header({ windowHeight = 0, navBarHeight, headerView, headerViewStyle, ...person }: HeaderProps) {
  const { userImage = USER.image, userName = USER.name, userTitle = USER.title } = person;
  return (
    <View style={headerViewStyle}>
      <View style={{ height: windowHeight - (navBarHeight || DEFAULT_NAVBAR_HEIGHT) }}>
        {headerView ?? (
          <View style={styles.person}>
            <Picture source={userImage} size={120} round />
            <View style={styles.names}>
              <Text kind="title" color={THEME.WHITE} style={styles.line}>
                {userName}
              </Text>
              <Text color="rgba(247,247,250,1)" style={[styles.line, styles.job]}>
                {userTitle}
              </Text>
            </View>
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  all: { flex: 1 },
  grow: { flexGrow: 1 },
  picture: { position: 'absolute', top: 0, width: '100%', backgroundColor: THEME.WHITE },
  content: { flexGrow: 1, backgroundColor: THEME.WHITE },
  column: { ...column, flexGrow: 1 },
  person: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  names: { paddingVertical: 10 },
  line: { paddingBottom: 5, textAlign: 'center' },
  job: { fontSize: 17 },
});
