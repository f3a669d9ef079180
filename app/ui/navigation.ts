import {
  CommonActions,
  createNavigationContainerRef,
  NavigationContext,
  type NavigationProp,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useMemo, useState } from 'react';
import type { MainTab, Navigation, Routes } from '@/foundation/routes';

export const navigationRef = createNavigationContainerRef<Routes>();

const whenReady = (act: () => void) => (navigationRef.isReady() ? act() : undefined);

/** By this a page that holds people knows what may end it. */
const END = { isEnd: true };

/** Those that every school has. */
const mainTabs: readonly string[] = ['HOME_TAB', 'CLASSROOM_TAB', 'MORE_TAB'] satisfies MainTab[];

/** For what outlives the screen that began it: a message that is touched later, a profile that is being watched. */
export const rootNavigation: Navigation = {
  navigate: (...to) =>
    whenReady(() => {
      // The tabs may be just about to open, and know none of their own yet.
      if (mainTabs.includes(to[0])) navigationRef.dispatch(CommonActions.navigate('MAIN_TAB', { screen: to[0] }));
      else navigationRef.navigate(...to);
    }),
  push: (...[name, params]) => whenReady(() => navigationRef.dispatch(StackActions.push(name, params))),
  replace: (...[name, params]) => whenReady(() => navigationRef.dispatch(StackActions.replace(name, params))),
  replaceFrom: (pages, ...[name, params]) =>
    whenReady(() => {
      const state = navigationRef.getRootState();
      if (!state) return;
      const first = state.routes.findIndex((route) => pages.some((page) => page === route.name));
      const below = first < 0 ? state.routes : state.routes.slice(0, first);
      const routes = [...below, { name, params }];
      const action = CommonActions.reset({ ...state, index: below.length, routes });
      // Where a tab is open, its tabs would be taken for the pages.
      navigationRef.dispatch({ ...action, target: state.key, ...END });
    }),
  reset: (state) => whenReady(() => navigationRef.reset(state)),
  goBack: () => whenReady(() => navigationRef.canGoBack() && navigationRef.goBack()),
  canGoBack: () => navigationRef.isReady() && navigationRef.canGoBack(),
};

/** The way from this screen to the others. One that stands in tabs opens what lies over them all the same. */
export function useAppNavigation(): Navigation {
  const navigation = useNavigation<NavigationProp<Routes>>();
  return useMemo(
    () => ({
      navigate: (...to) => navigation.navigate(...to),
      push: (...[name, params]) => navigation.dispatch(StackActions.push(name, params)),
      replace: (...[name, params]) => navigation.dispatch(StackActions.replace(name, params)),
      replaceFrom: rootNavigation.replaceFrom,
      reset: (state) => navigation.reset(state),
      // What ends after this page was left or covered must not close the one that is open then.
      goBack: () => void (navigation.isFocused() && navigation.goBack()),
      canGoBack: () => navigation.canGoBack(),
    }),
    [navigation],
  );
}

/** Acts when another page covers this one, which stays as it is below. */
export function useWhenCovered(act: () => void) {
  const navigation = useContext(NavigationContext);
  const cover = useEffectEvent(act);
  useEffect(() => navigation?.addListener('blur', () => cover()), [navigation]);
}

/** Acts when the pages above this one have closed, and perhaps once when it opens. */
export function useWhenUncovered(act: () => void) {
  const navigation = useContext(NavigationContext);
  const uncover = useEffectEvent(act);
  useEffect(() => navigation?.addListener('focus', () => uncover()), [navigation]);
}

/** Whether another page covers this one now. */
export function useIsCovered(): boolean {
  const navigation = useContext(NavigationContext);
  const [isCovered, setCovered] = useState(false);
  useEffect(() => {
    const releases = [
      navigation?.addListener('blur', () => setCovered(true)),
      navigation?.addListener('focus', () => setCovered(false)),
    ];
    return () => releases.forEach((release) => release?.());
  }, [navigation]);
  return isCovered;
}

/**
 * For a page that must not be left by accident, such as an exam: neither the back button, also a browser's, nor anything
 * that opens by itself takes it away. Only `replaceFrom` does.
 */
export function useHeldPage(isHeld = true) {
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    if (!isHeld) return;
    return navigation?.addListener('beforeRemove', (event) => {
      if (!('isEnd' in event.data.action)) event.preventDefault();
    });
  }, [isHeld, navigation]);
}
