import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { ExerciseRoute } from '@/foundation/englishExercises';
import type { Routes } from '@/foundation/routes';
import { exerciseScreens } from './exerciseScreens';
import { returnToOpenPage } from './history';
import { pageLayout } from './pageLayout';
import { screen } from './screen';
import { screens } from './screens';

const Outer = createNativeStackNavigator<Pick<Routes, 'ACTIVITY' | 'LIST_EXERCISE' | 'HELP' | 'DICTIONARY'>>();
const Inner = createNativeStackNavigator<Pick<Routes, ExerciseRoute | 'READ_BOOK'>>();

const common = {
  screenOptions: { headerShown: false },
  screenLayout: pageLayout,
  UNSTABLE_router: returnToOpenPage,
};

/** The exercises that the student has opened one after the other. */
const ActivityNavigator = () => (
  <Inner.Navigator {...common} screenOptions={{ headerShown: false, animation: 'fade' }}>
    <Inner.Screen name="READ_BOOK" component={screens.READ_BOOK_EPUB} />
    {(Object.entries(exerciseScreens) as [ExerciseRoute, ComponentType][]).map(([name, component]) => (
      <Inner.Screen key={name} name={name} component={component} />
    ))}
  </Inner.Navigator>
);

const HelpScreen = screen(() => import('@/screens/english/HelpScreen'));

/** The English exercises, and the pages that open on top of them. */
export default function ActivityStack() {
  return (
    <Outer.Navigator {...common}>
      <Outer.Screen name="ACTIVITY" component={ActivityNavigator} />
      <Outer.Screen name="LIST_EXERCISE" component={screens.LIST_EXERCISE} />
      <Outer.Screen name="HELP" component={HelpScreen} />
      <Outer.Screen name="DICTIONARY" component={screens.DICTIONARY} />
    </Outer.Navigator>
  );
}
