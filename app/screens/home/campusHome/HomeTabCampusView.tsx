/*
 * Lays out the home tab: a bar that stays in place over a page with announcements, icon menu,
 * banners and the sections on the school. One animated value holds the scrolled distance; the
 * scroll view writes it, and the bar and the picture behind the announcements take it as their
 * input. The heights from `useHeader` tie these parts together. The school decides which menu is
 * shown and whether the placement test and the campuses appear.
 */
import { type ComponentProps, useDeferredValue, useMemo, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { Announcement, Campus } from '@/foundation/records';
import type { LoginType } from '@/foundation/routes';
import { isOrva } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { driver } from '@/ui/motion';
import { useScrolling } from '@/ui/Scroller';
import { ContactFeeCard } from '../cards/ContactFeeCard';
import { HomeIconMenu, HomeIconMenuCompact } from '../cards/HomeIconMenu';
import { ParentAccountBanner } from '../cards/ParentAccountBanner';
import { RegisterTestBanner } from '../cards/RegisterTestBanner';
import { AboutSchool, LatestNews } from '../HomeSections';
import { Announcements } from './Announcements';
import { CampusHomeBar } from './CampusHomeBar';
import { ScholarshipBanner } from './ScholarshipBanner';
import { useHeader } from './useHeader';

/**
 * Takes in the props of both sections, because all that is not picked out by name is passed on to
 * them as a whole. The language and the ways in it are also read here.
 */
interface Props extends ComponentProps<typeof AboutSchool>, ComponentProps<typeof LatestNews> {
  loginType: LoginType | null;
  /** Null until they are known. */
  announcements: readonly Announcement[] | null;
  campuses: readonly Campus[];
  onGuardian: () => unknown;
}

export function HomeTabCampusView({ announcements, loginType, campuses, onGuardian, ...about }: Props) {
  const { language, ways } = about;
  // Their difference is the distance over which the bar gets its colour. In a window of 400 by 800
  // with a top inset of 40, the bar is 95 high and the picture about 229, so the colour is full
  // after about 134.
  const { bar, picture } = useHeader();
  // Made once and kept, since a new value at each rendering would start at 0 again and lose the
  // scrolled distance.
  const [scrolled] = useState(() => new Animated.Value(0));
  // Puts the vertical offset of the scroll event straight into the value, without setting state.
  // It is kept between renderings, so that the scroll view is not given a new handler each time.
  const onScroll = useMemo(
    () => Animated.event([{ nativeEvent: { contentOffset: { y: scrolled } } }], driver),
    [scrolled],
  );
  const scrolling = useScrolling({ style: clearOfTop(bar) });
  // The part below the window's edge is drawn a moment later, so that the first part appears sooner.
  const isDrawn = useDeferredValue(true, false);
  // These three buttons are the same in both menus. The fourth opens the calendar in the compact
  // menu and the holidays in the other one, which has feedback as its fifth.
  const menu = { onButton1: ways.onSemester, onButton2: ways.onEvents, onButton3: ways.onPartners };
  return (
    <View style={styles.page}>
      <CampusHomeBar scrolled={scrolled} range={picture - bar} onNotifications={ways.onNotifications} />
      <Animated.ScrollView
        {...scrolling}
        showsVerticalScrollIndicator={false}
        onScroll={onScroll}
        scrollEventThrottle={16}
      >
        <Announcements items={announcements} scrolled={scrolled} onPress={ways.onAnnouncement} />
        <View style={styles.menu}>
          {isOrva ? (
            <HomeIconMenuCompact {...menu} onButton4={ways.onCalender} />
          ) : (
            <HomeIconMenu {...menu} onButton4={ways.onHoliday} onButton5={ways.onFeedback} />
          )}
        </View>
        {isDrawn && (
          <>
            <ParentAccountBanner loginType={loginType} onPress={onGuardian} />
            <ScholarshipBanner onPress={() => {}} />
            {!isOrva && <RegisterTestBanner onRegisterTest={ways.onRegisterTest} />}
            <AboutSchool {...about} />
            {!isOrva && (
              <ContactFeeCard language={language} data={campuses} onPress={ways.onCampus} onAll={ways.onContact} />
            )}
            <LatestNews {...about} />
          </>
        )}
      </Animated.ScrollView>
    </View>
  );
}

/** What gets the focus must not end up behind the bar. */
const clearOfTop = (height: number): object => ({ scrollPaddingTop: height });

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: THEME.WHITE },
  menu: { paddingVertical: 16, backgroundColor: THEME.WHITE },
});
