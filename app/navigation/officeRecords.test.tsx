import { NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { sampleSchool } from '../../local-cloud/sampleSchool';
import { LOGIN_TYPE_OBJ } from '@/foundation/appConfig';
import type { StudentProfile } from '@/foundation/records';
import type { RouteName } from '@/foundation/routes';
import { cloud, school } from '@/platform/cloud/memory';
import { setLoginType, setStudentProfile } from '@/services/appStorage';
import { createStores, StoreProvider, type Stores } from '@/stores';
import { read } from '@/stores/testKit';
import { navigationRef, rootNavigation } from '@/ui/navigation';
import { phone } from '@/ui/testKit';
import { MainStack } from './MainStack';

/** The fields that people of the office fill in. */
const WRITTEN =
  /name|title|^(text|note|description|comment|address|period|order|point|result|score|price|amount|discount|code)$|phone|trx_id|tude$/i;

/** The same as offices keep it: numbers as texts, a blank behind each text, and an empty row at the end of each table. */
function asKept(value: unknown, name = ''): unknown {
  if (Array.isArray(value)) {
    const rows = value.map((entry) => asKept(entry));
    return rows[0] instanceof Object ? [...rows, null] : rows;
  }
  if (value instanceof Object && !(value instanceof Date)) {
    return Object.fromEntries(Object.entries(value).map(([field, inner]) => [field, asKept(inner, field)]));
  }
  return WRITTEN.test(name) && (value || value === 0) && value !== true ? `${value} ` : value;
}

function textsOf(node: unknown): readonly string[] {
  if (typeof node === 'string') return [node.replace(/\s+/g, ' ').replace(/ (?=[-,.]|$)/g, '')];
  if (Array.isArray(node)) return node.flatMap(textsOf);
  return node instanceof Object && 'children' in node ? textsOf(node.children) : [];
}

type Visit = (stores: Stores) => unknown;
const pages = (...names: readonly RouteName[]): readonly Visit[] =>
  names.map((name) => () => rootNavigation.navigate(...([name] as unknown as ['EVENT'])));

const ofChild =
  (open: (stores: Stores, child: StudentProfile) => unknown): Visit =>
  async (stores) =>
    open(stores, (await read('students/student_1001')) as unknown as StudentProfile);

const people = [
  {
    type: 'STUDENT',
    record: 'students/student_1001',
    id: '1001',
    visits: pages(
      'CLASSROOM_TAB',
      'MORE_TAB',
      'PROFILE',
      'TERM_LIST',
      'SCHEDULE',
      'STUDENT_INVOICE',
      'PAYMENT_OPTION',
      'CHECK_GRADE',
      'GRADE_TRANSCRIPT',
      'MONTHLY_GRADE_STUDENT',
      'STUDENT_ATTENDANCE',
      'ADMISSION_DETAIL',
      'BOOK_LIBRARY',
      'BOOK_CLUB',
      'VIDEO_CATEGORY',
      'LIST_CAMPUS',
      'HOLIDAY',
      'EVENT',
    ),
  },
  {
    type: 'PARENT',
    record: 'parents/parent_1',
    id: '012000101',
    visits: [
      ...pages('CLASSROOM_TAB', 'MORE_TAB', 'ADD_CHILDREN'),
      ofChild(({ parent }, child) => parent.onSelectedChild(child, rootNavigation)),
      ofChild(({ parent }, child) => parent.onSelectedChildCheckGrade(child, rootNavigation)),
      ofChild((_stores, { key: studentKey }) => rootNavigation.navigate('STUDENT_INVOICE', { studentKey })),
    ],
  },
  { type: 'INSTRUCTOR', record: 'employees/lecturer_t001', id: 't001', visits: pages('CLASSROOM_TAB', 'SCHEDULE') },
] as const;

/** The texts of each page that a person opens, when the school has these documents. */
async function look(
  { type, record, id, visits }: (typeof people)[number],
  documents: Readonly<Record<string, object>>,
) {
  school.startOver({ ...sampleSchool(), documents: documents as never });
  await cloud.clearCache();
  const user = await cloud.accounts.signIn(`${id}@school.test`, 'classroom');
  await setStudentProfile((await read(record)) ?? {});
  await setLoginType(LOGIN_TYPE_OBJ[type]);
  const stores = createStores();
  const opened = await render(
    <SafeAreaProvider initialMetrics={phone}>
      <StoreProvider value={stores}>
        <NavigationContainer ref={navigationRef} navigationInChildEnabled>
          <MainStack />
        </NavigationContainer>
      </StoreProvider>
    </SafeAreaProvider>,
  );
  /** Waits until nothing changes any more. */
  async function texts() {
    for (let before = ''; ;) {
      await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
      const now = textsOf(opened.toJSON());
      if (now.join() === before) return now;
      before = now.join();
    }
  }
  await act(() => stores.student.fetchEnvironment(user, rootNavigation));
  const seen = [await texts()];
  for (const visit of visits) {
    await act(async () => void (await visit(stores)));
    seen.push(await texts());
  }
  await act(() => stores.student.signOutWithoutAlert());
  await opened.unmount();
  return seen;
}

test.each(people)('$type sees the same when the office keeps its records less neatly', async (person) => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  const { documents = {} } = sampleSchool();
  const neat = await look(person, documents as Readonly<Record<string, object>>);
  const kept = await look(person, asKept(documents) as Readonly<Record<string, object>>);
  expect(kept).toEqual(neat);
});
