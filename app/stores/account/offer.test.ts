import { SUBJECT_DATA } from '@/foundation/tables/commonTables';
import { shownAlerts } from '@/platform/alerts/memory';
import { loadClassroom } from '../student/classroom';
import { createStudent, put, until } from '../testKit';

const { khmer, math } = SUBJECT_DATA;
const marker = (testingKey: string) => ({ startDate: new Date(), testingKey, isDEZ: true, subject_type: khmer });

beforeAll(() =>
  put({
    'testing/new': { key: 'new', used: false },
    'testing/begun': { key: 'begun', used: false },
    'testing/half': { key: 'half', used: true, subject_type: math },
  }),
);

test.each([
  ['a test that waits', { recent_test_key: 'new' }, 'PLACE_MENT_TEST_INFO', true],
  ['the next part of a test', { recent_test_key: 'half', placementTest: marker('half') }, 'PLACE_MENT_TEST_INFO', true],
  ['an interview', { interviewLink: 'https://meet.example/1' }, 'CLASSROOM_TAB', true],
  ['a running test', { placementTest: marker('begun') }, 'PLACEMENT_TEST_STUDENT', false],
])('when %s opens by itself', async (_name, profile, page, waitsForTabs) => {
  const { stores, user, navigation } = await createStudent(profile);
  const asked = jest.spyOn(navigation, 'whenOnTabs');
  navigation.cover(true);
  await stores.student.fetchEnvironment(user, navigation);
  loadClassroom(stores, navigation);
  await until(() => (waitsForTabs ? asked.mock.calls.length > 0 : navigation.opened.includes(page)));
  expect(navigation.opened).toEqual(['only MAIN_TAB', ...(waitsForTabs ? [] : [page])]);
  navigation.cover(false);
  expect(navigation.opened).toEqual(['only MAIN_TAB', page]);
  expect(shownAlerts).toHaveLength(page === 'CLASSROOM_TAB' ? 1 : 0);
});

test('an invitation that was taken back meanwhile is not shown', async () => {
  const { uid, stores, user, navigation } = await createStudent({ interviewLink: 'https://meet.example/1' });
  const asked = jest.spyOn(navigation, 'whenOnTabs');
  navigation.cover(true);
  await stores.student.fetchEnvironment(user, navigation);
  await until(() => asked.mock.calls.length > 0);
  await put({ [`students/${uid}`]: { key: uid, full_name: 'Sovann Rithy' } });
  await until(() => !('interviewLink' in stores.student.account));
  navigation.cover(false);
  expect([navigation.opened, shownAlerts]).toEqual([['only MAIN_TAB'], []]);
});
