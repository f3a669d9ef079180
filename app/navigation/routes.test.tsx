import { act, fireEvent, render, screen as shown, waitFor } from '@testing-library/react-native';
import * as React from 'react';
import * as jsx from 'react/jsx-runtime';
import type { RouteName } from '@/foundation/routes';
import { leastParameters } from './testKit';

/** Pages without a way back: the first ones, and the video player, which Android's own back button closes. */
const withoutBack: readonly RouteName[] = ['WELCOME', 'MAIN_TAB', 'ANDROID_VIDEOS_SCREEN'];

const native = jest.requireActual('react-native');
const hear = () => {};

/** Starts a school's app on a device without an account. */
async function openSchool(school: string) {
  jest.replaceProperty(process, 'env', { ...process.env, EXPO_PUBLIC_SCHOOL: school });
  jest.resetModules();
  // With two copies of React in one app, hooks would fail.
  jest.doMock('react', () => React);
  jest.doMock('react/jsx-runtime', () => jsx);
  jest.doMock('react-native', () => native);
  const { NavigationContainer } = await import('@react-navigation/native');
  const { SafeAreaProvider } = await import('react-native-safe-area-context');
  const { createStores, StoreProvider } = await import('@/stores');
  const { navigationRef, rootNavigation } = await import('@/ui/navigation');
  const { phone } = await import('@/ui/testKit');
  const { MainStack } = await import('./MainStack');
  const { Guard } = await import('./screen');
  const { screens } = await import('./screens');
  await render(
    <SafeAreaProvider initialMetrics={phone}>
      <StoreProvider value={createStores()}>
        <NavigationContainer ref={navigationRef} navigationInChildEnabled onUnhandledAction={hear}>
          <MainStack />
        </NavigationContainer>
      </StoreProvider>
    </SafeAreaProvider>,
  );
  const openPage = () => navigationRef.getRootState()?.routes.at(-1);
  await waitFor(() => expect(openPage()?.name).toBe('MAIN_TAB'));
  return { screens, openPage, Guard, ...rootNavigation };
}

/** The last button of each name belongs to the page on top. */
const waysBack = () =>
  ['Back', 'Cancel', 'Close', 'Done', 'Go To Account'].flatMap((name) =>
    shown.queryAllByRole('button', { name }).slice(-1),
  );

test.each(['lrd_school', 'kestavin_school', 'orva_school'])(
  'at %s every page opens with what it must be told, and can be left again',
  async (school) => {
    jest.spyOn(console, 'warn').mockImplementation();
    jest.spyOn(console, 'error').mockImplementation();
    const { screens, openPage, Guard, push, goBack } = await openSchool(school);
    const breaks = jest.spyOn(Guard, 'getDerivedStateFromError');
    const faults: string[] = [];
    const names = (Object.keys(screens) as (keyof typeof screens)[]).filter((name) => !withoutBack.includes(name));
    for (const name of names) {
      const main = openPage()?.key;
      await act(async () =>
        push(...([name, leastParameters[name as keyof typeof leastParameters]] as Parameters<typeof push>)),
      );
      // A page that has nothing to show may close by itself.
      const isLeft = () => openPage()?.key === main;
      await waitFor(() => expect(isLeft() || waysBack().length).toBeTruthy(), { timeout: 3000 }).catch(() => {});
      if (breaks.mock.calls.length) faults.push(`${name} breaks: ${breaks.mock.lastCall}`);
      breaks.mockClear();
      // In a page from the web, `Back` may lead to the page before it there, so others are tried too.
      for (const way of waysBack()) if (!isLeft()) await fireEvent.press(way);
      if (!isLeft()) faults.push(`${name} has no way back`);
      while (!isLeft()) await act(async () => goBack());
    }
    expect(faults).toEqual([]);
  },
  180_000,
);
