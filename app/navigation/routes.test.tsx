import { act, fireEvent, render, screen as shown, waitFor } from '@testing-library/react-native';
import * as React from 'react';
import * as jsx from 'react/jsx-runtime';
import type { RouteName, Routes } from '@/foundation/routes';

type Needs = { [Name in RouteName as undefined extends Routes[Name] ? never : Name]: Routes[Name] };

const key = 'any';
const data = { key } as never;
const hear = () => {};

/** The least that each page must be told, by its type. */
const least: Needs = {
  WEBVIEW_INSTITUTION: { link: 'https://school.example' },
  EMAIL_ACCOUNT: { loginType: 'STUDENT', TEXT: '', label: '' },
  CONFIRM_PASSWORD: {
    doc: { first_name: '', last_name: '', kh_first_name: '', kh_last_name: '', phone: '', campus: { key } },
  },
  ASSIGNMENT_DETAIL: { data, type: 'CLASSWORK' },
  EXAM_HOMEWORK_DETAIL: { data, type: 'CLASSWORK' },
  POST_COMMENT: { post: data },
  CHAT_ROOM: { isTeacher: false },
  ATTENDANCE: { students: [] },
  SELECT_POLICY: { selectedPolicy: hear },
  ASSIGN_TASK: { type: 'lessons' },
  SELECT_LESSON: { type: 'chapter', selectedChapterHandler: hear },
  SELECT_DUE_DATE: { selectDateHandler: hear },
  LECTURER_POST_COMMENT: { post: data },
  LECTURER_CHAT_ROOM: { isTeacher: false },
  VIEW_PDF_EXAM: { data: { downloadUrl: '' } },
  VIEW_BIG_IMAGE: { data: [] },
  ANDROID_VIDEOS_SCREEN: { uri: '' },
  LESSON_READING: { book: data },
  LESSON_READING_PDF: { book: data },
  LIST_EXERCISE: { DATA: [], MODULE_NAME: '', isExercise: false, onPress: hear },
  READ_BOOK_EPUB: { book: data },
  READ_BOOK_PDF: { book: data },
  SCHOOL_PROGRAM: { selectType: 'CAMPUS', onSelectedCampus: hear },
  LIST_PERMISSION: { child: { key } },
  ADMISSION_PROGRAM: { CHANGED_PROGRAM: hear },
  VIEW_GRADE_COMMENT: { grade: { key } },
  LIST_NEWS: { type: '' },
  NEWS: { data },
  NEWS_VIDEO: { data },
  VIEW_ANNOUNCEMENT: {},
  VIEW_EVENT: { data },
  VIEW_PARTNER: { data },
  VIEW_CAMPUS: { data },
};

/** Pages without a way back: the first ones, and the video player, which Android's own back button closes. */
const withoutBack: readonly RouteName[] = ['WELCOME', 'MAIN_TAB', 'ANDROID_VIDEOS_SCREEN'];

const native = jest.requireActual('react-native');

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
      await act(async () => push(...([name, least[name as keyof Needs]] as Parameters<typeof push>)));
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
