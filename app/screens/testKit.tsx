/*
 * Mounts a screen for a test without a real navigator. New stores, fixed phone metrics and
 * hand-made navigation and route contexts surround the screen, so its hooks find what they need.
 * The caller gets the stores and the list of opened pages to check.
 */
import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { render } from '@testing-library/react-native';
import type { ComponentType, ContextType } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { type Language, translator } from '@/foundation/translator';
import { createStores, StoreProvider } from '@/stores';
import { createNavigation } from '@/stores/testKit';
import { phone } from '@/ui/testKit';

/** Opens a screen with new stores. `opened` lists the pages that it navigates to. */
export async function open(Screen: ComponentType, params?: object, language: Language = 'en') {
  const stores = createStores();
  // The translator is shared by the whole module, so its locale is set on each call and before the
  // render, or texts would keep the language of an earlier test.
  stores.auth.language = translator.locale = language;
  const navigation = createNavigation();
  const place = {
    ...navigation,
    // Dispatched actions are noted by page name in the same list as the other navigation.
    dispatch: ({ payload }: { payload: { name: string } }) => navigation.opened.push(payload.name),
    isFocused: () => true,
    addListener: () => () => {},
  };
  await render(
    <SafeAreaProvider initialMetrics={phone}>
      <StoreProvider value={stores}>
        <NavigationContext.Provider value={place as unknown as ContextType<typeof NavigationContext>}>
          <NavigationRouteContext.Provider value={{ key: 'opened', name: 'opened', params }}>
            <Screen />
          </NavigationRouteContext.Provider>
        </NavigationContext.Provider>
      </StoreProvider>
    </SafeAreaProvider>,
  );
  // This is the live array, so pages opened after this return appear in it too.
  return { ...stores, opened: navigation.opened };
}
