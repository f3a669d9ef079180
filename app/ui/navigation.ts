import { createNavigationContainerRef, StackActions, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { Navigation, Routes } from '@/foundation/routes';

export const navigationRef = createNavigationContainerRef<Routes>();

const whenReady = (act: () => void) => (navigationRef.isReady() ? act() : undefined);

/** For what outlives the screen that began it: a message that is touched later, a profile that is being watched. */
export const rootNavigation: Navigation = {
  navigate: (...to) => whenReady(() => navigationRef.navigate(...to)),
  push: (...[name, params]) => whenReady(() => navigationRef.dispatch(StackActions.push(name, params))),
  replace: (...[name, params]) => whenReady(() => navigationRef.dispatch(StackActions.replace(name, params))),
  reset: (state) => whenReady(() => navigationRef.reset(state)),
  goBack: () => whenReady(() => navigationRef.canGoBack() && navigationRef.goBack()),
  canGoBack: () => navigationRef.isReady() && navigationRef.canGoBack(),
};

/** The way from this screen to the others. */
export const useAppNavigation = (): Navigation => useNavigation<NativeStackNavigationProp<Routes>>();
