import {
  CommonActions,
  createNavigationContainerRef,
  NavigationContext,
  type NavigationProp,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { BackHandler, Platform } from 'react-native';
import type { MainTab, Navigation, Routes } from '@/foundation/routes';

export const navigationRef = createNavigationContainerRef<Routes>();

const whenReady = (act: () => void) => (navigationRef.isReady() ? act() : undefined);

/** Marks an action that may close a held page: see `useHeldPage`. */
const END = { isEnd: true };

/** The tabs that every school has. */
const mainTabs: readonly string[] = ['HOME_TAB', 'CLASSROOM_TAB', 'MORE_TAB'] satisfies MainTab[];

/** For code that goes on after its page has closed, for example when a message is touched later. */
export const rootNavigation: Navigation = {
  navigate: (...to) =>
    whenReady(() => {
      // The main tabs may not be open yet, so this goes through their parent.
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
      // Without a target, an open tab navigator would take the pages for its own.
      navigationRef.dispatch({ ...action, target: state.key, ...END });
    }),
  reset: (state) => whenReady(() => navigationRef.reset(state)),
  goBack: () => whenReady(() => navigationRef.canGoBack() && navigationRef.goBack()),
  canGoBack: () => navigationRef.isReady() && navigationRef.canGoBack(),
  whenOnTabs(act) {
    const look = () => {
      if (!navigationRef.isReady() || navigationRef.getRootState()?.routes.at(-1)?.name !== 'MAIN_TAB') return;
      release();
      act();
    };
    const release = navigationRef.addListener('state', look);
    look();
    return release;
  },
};

/** The navigation of a screen. From within a tab, it also opens pages that lie above the tabs. */
export function useAppNavigation(): Navigation {
  const navigation = useNavigation<NavigationProp<Routes>>();
  return useMemo(
    () => ({
      navigate: (...to) => navigation.navigate(...to),
      push: (...[name, params]) => navigation.dispatch(StackActions.push(name, params)),
      replace: (...[name, params]) => navigation.dispatch(StackActions.replace(name, params)),
      replaceFrom: rootNavigation.replaceFrom,
      whenOnTabs: rootNavigation.whenOnTabs,
      reset: (state) => navigation.reset(state),
      // A late call must not close another page that is open by now.
      goBack: () => void (navigation.isFocused() && navigation.goBack()),
      canGoBack: () => navigation.canGoBack(),
    }),
    [navigation],
  );
}

/** Calls `act` when another page covers this one. */
export function useWhenCovered(act: () => void) {
  const navigation = useContext(NavigationContext);
  const cover = useEffectEvent(act);
  useEffect(() => navigation?.addListener('blur', () => cover()), [navigation]);
}

/** Calls `act` when the pages above this one have closed. It may also be called once when the page opens. */
export function useWhenUncovered(act: () => void) {
  const navigation = useContext(NavigationContext);
  const uncover = useEffectEvent(act);
  useEffect(() => navigation?.addListener('focus', () => uncover()), [navigation]);
}

/** Whether another page covers this one. */
export function useIsCovered(): boolean {
  const [isCovered, setCovered] = useState(false);
  useWhenCovered(() => setCovered(true));
  useWhenUncovered(() => setCovered(false));
  return isCovered;
}

/**
 * For a page that must not be left by accident, such as an exam. Neither the back button of phones and browsers nor a
 * page that opens by itself can close it, but only `replaceFrom`.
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

const isBrowserBack = () => Platform.OS === 'web' && globalThis.event?.type === 'popstate';

/** Lets Back close an open sheet. Otherwise it would close the page below. */
export function useBackCloses(isOpen: boolean, close: () => void) {
  const navigation = useContext(NavigationContext);
  const closeSheet = useEffectEvent(close);
  useEffect(() => {
    if (!isOpen) return;
    if (Platform.OS === 'web')
      return navigation?.addListener('beforeRemove', (event) => {
        if (!isBrowserBack()) return;
        event.preventDefault();
        closeSheet();
      });
    const { remove } = BackHandler.addEventListener('hardwareBackPress', () => {
      const isInFront = navigation?.isFocused() ?? true;
      if (isInFront) closeSheet();
      return isInFront;
    });
    return remove;
  }, [isOpen, navigation]);
}
