import { BottomTabBar, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ClassTab } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { TAB_BAR } from '@/ui/bottomRoom';
import { ChoiceGroup } from '@/ui/ChoiceGroup';
import { fetchIcons } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { useIsNarrow } from '@/ui/useIsNarrow';
import { fetchLater, screen } from './screen';
import { type FontistoName, TabBarIconFontisto } from './TabBarIconFontisto';
import { TabPage } from './TabPage';

const Tab = createBottomTabNavigator<Record<ClassTab, undefined>>();

export const studentLessons = screen(() => import('@/screens/classroom/lessons/ClassTabScreen'));
export const lecturerLessons = screen(() => import('@/screens/classroom/lessons/LecturerClassScreen'));

const discussion = {
  component: screen(() => import('@/screens/classroom/discussion/DiscussionTabScreen')),
  label: 'discussion',
  icon: 'paper-plane',
} as const;
const classwork = {
  component: screen(() => import('@/screens/classroom/homework/ClassworkScreen')),
  label: 'classwork',
  icon: 'folder',
} as const;

const pages: Record<ClassTab, { component: ComponentType; label: TextKey; icon: FontistoName }> = {
  CLASS_TAB: {
    component: studentLessons,
    label: 'lesson',
    icon: 'prescription',
  },
  DISCUSSION_TAB: discussion,
  CLASSWORK_TAB: classwork,
  GROUP_WORK_TAB: {
    component: screen(() => import('@/screens/classroom/homework/GroupWorkTabScreen')),
    label: 'group',
    icon: 'file-1',
  },
  PEOPLE_TAB: {
    component: screen(() => import('@/screens/classroom/people/PeopleTabScreen')),
    label: 'people',
    icon: 'person',
  },
  LECTURER_CLASS: {
    component: lecturerLessons,
    label: 'lesson',
    icon: 'prescription',
  },
  LECTURE_DISCUSSION: discussion,
  LECTURER_CLASSWORK_TAB: classwork,
  PEOPLE: {
    component: screen(() => import('@/screens/classroom/people/LecturerPeopleScreen')),
    label: 'people',
    icon: 'person',
  },
};

fetchLater(() => fetchIcons('Fontisto'));

function Tabs({ tabs }: { tabs: readonly ClassTab[] }) {
  const { bottom } = useSafeAreaInsets();
  const fontSize = useIsNarrow() ? THEME.SMALL : THEME.FONT_S;
  return (
    <Tab.Navigator
      // Back leaves the class from each of its tabs.
      backBehavior="none"
      screenLayout={({ children }) => <TabPage>{children}</TabPage>}
      tabBar={(props) => (
        <ChoiceGroup style={{ display: 'contents' }}>
          <BottomTabBar {...props} />
        </ChoiceGroup>
      )}
      screenOptions={{
        headerShown: false,
        tabBarActiveTintColor: THEME.PRIMARY,
        tabBarInactiveTintColor: THEME.PRIMARY_TAB,
        tabBarLabelPosition: 'below-icon',
        // Pages go on below the tab bar and leave room at their end, as in the main tabs.
        tabBarStyle: { position: 'absolute', height: TAB_BAR + bottom, backgroundColor: THEME.WHITE },
      }}
    >
      {tabs.map((name) => {
        const { component, label, icon } = pages[name];
        return (
          <Tab.Screen
            key={name}
            name={name}
            component={component}
            options={{
              tabBarIcon: ({ color }) => <TabBarIconFontisto name={icon} color={color} />,
              tabBarLabel: ({ color }) => (
                <View style={styles.label}>
                  <Text
                    caption
                    kind="label"
                    color={color}
                    numberOfLines={1}
                    maxFontSizeMultiplier={1.1}
                    style={{ fontSize }}
                  >
                    {strings(label)}
                  </Text>
                </View>
              ),
            }}
          />
        );
      })}
    </Tab.Navigator>
  );
}

/** For students. */
export const ClassTabs = () => (
  <Tabs tabs={['CLASS_TAB', 'DISCUSSION_TAB', 'CLASSWORK_TAB', 'GROUP_WORK_TAB', 'PEOPLE_TAB']} />
);

/** For the lecturer of the class. */
export const LecturerClassTabs = () => (
  <Tabs tabs={['LECTURER_CLASS', 'LECTURE_DISCUSSION', 'LECTURER_CLASSWORK_TAB', 'GROUP_WORK_TAB', 'PEOPLE']} />
);

/** For parents, who see a child's class. */
export const AssignmentChildTabs = () => (
  <Tabs tabs={['CLASS_TAB', 'DISCUSSION_TAB', 'CLASSWORK_TAB', 'GROUP_WORK_TAB']} />
);

const styles = StyleSheet.create({
  // With five tabs, long labels need all the room, also that which the library leaves beside them.
  label: { alignSelf: 'stretch', alignItems: 'center', marginHorizontal: -5 },
});
