import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { RouteName, Routes } from '@/foundation/routes';
import { returnToOpenPage } from './history';
import { pageLayout } from './pageLayout';
import { screens } from './screens';

const Stack = createNativeStackNavigator<Routes>();

const still: NativeStackNavigationOptions = { gestureEnabled: false };
const fade: NativeStackNavigationOptions = { ...still, animation: 'fade' };
const push: NativeStackNavigationOptions = { ...still, animationTypeForReplace: 'push' };

/** Pages that can't be swiped away, or that appear in a different way. */
const options: Partial<Record<RouteName, NativeStackNavigationOptions>> = {
  WELCOME: fade,
  MAIN_TAB: fade,
  EXAM_HOMEWORK_NEW: fade,
  EXAM_HOMEWORK: fade,
  VIEW_BIG_IMAGE: fade,
  EXAM_SCHOOL: fade,
  EXAM_SCHOOL_RESULT: fade,
  AUTH: still,
  EXAM_HOMEWORK_DETAIL: push,
  EXAM_HOMEWORK_TEST_RESULT: push,
  EXAM_SCHOOL_DETAIL: push,
  TESTING: still,
  PLACE_MENT_TEST_INFO: still,
  PLACEMENT_TEST_STUDENT: still,
  CONGRATULATIONS: still,
  VIEW_GRADE_COMMENT: { presentation: 'modal' },
};

export const MainStack = () => (
  <Stack.Navigator
    initialRouteName="WELCOME"
    screenOptions={{ headerShown: false }}
    screenLayout={pageLayout}
    UNSTABLE_router={returnToOpenPage}
  >
    {(Object.keys(screens) as (keyof typeof screens)[]).map((name) => (
      <Stack.Screen key={name} name={name} component={screens[name]} options={options[name]} />
    ))}
  </Stack.Navigator>
);
