import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps, ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { ClassSchedule, TestingRegistration } from '@/foundation/records';
import { WEEKDAYS } from '@/foundation/commonUtils';
import { getDayName } from '@/foundation/formatUtils';
import { openedLinks } from '@/platform/links/memory';
import { StudentClassroomView } from './StudentClassroomView';

type Props = ComponentProps<typeof StudentClassroomView>;

const phone = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 47, right: 0, bottom: 34, left: 0 } };
const wrapper = ({ children }: { children: ReactNode }) => (
  <SafeAreaProvider initialMetrics={phone}>{children}</SafeAreaProvider>
);
const nothing = () => {};

const nobody: Props = {
  account: { last_name: 'Sovann', first_name: 'Rithy' },
  photoUrl: null,
  programAcademic: null,
  schedules: [],
  englishSchedules: [],
  groupSchedule: [],
  campus: null,
  loading: false,
  language: 'en',
  testingAccount: null,
  testingCampus: null,
  retakeTest: null,
  schoolExamInfo: null,
  schoolExamList: [],
  selectedToday: true,
  loadingSelectedExam: null,
  onNotification: nothing,
  onProgram: nothing,
  onProfile: nothing,
  onAttendance: nothing,
  onGrade: nothing,
  onCampus: nothing,
  onRetakeTest: nothing,
  onSelectedSchoolExamSchedule: nothing,
  onChangeFilter: nothing,
  onContinue: nothing,
};
const show = (props: Partial<Props>) => render(<StudentClassroomView {...nobody} {...props} />, { wrapper });

const grade8 = { key: 'grade_8', admissionKey: 'admission_1', name: 'Grade 8' };
const tested: TestingRegistration = { key: 'test_1', used: true, serial_id: 'T-0005', dobKey: 20130504 };
const retake: TestingRegistration = { key: 'test_2', program: { key: 'general', khName: 'ចំណេះទូទៅ' } };

const WAIT = 'Please wait for the examiner to contact you';
const JOIN = 'Join video conference';
const RETAKE = 'ចំណេះទូទៅ';
const EMPTY = 'This schedule is empty';

test.each<[string, Partial<Props>, string[]]>([
  ['a student without a class today', { programAcademic: grade8 }, [EMPTY]],
  ['a student with another test to take', { programAcademic: grade8, retakeTest: retake }, [EMPTY, RETAKE]],
  ['a student whose test is over', { programAcademic: grade8, retakeTest: retake, testingAccount: tested }, [EMPTY]],
  ['an applicant who waits', { testingAccount: tested }, [WAIT]],
  ['an applicant with another test to take', { testingAccount: tested, retakeTest: retake }, [WAIT, RETAKE]],
  [
    'an applicant who is invited',
    { testingAccount: tested, account: { interviewLink: 'https://meet.example/1' } },
    [JOIN],
  ],
  ['somebody without a programme or a test', { retakeTest: retake }, [RETAKE]],
])('%s', async (_who, props, shown) => {
  await show(props);
  expect([WAIT, JOIN, EMPTY, RETAKE].filter((text) => screen.queryByText(text)).sort()).toEqual([...shown].sort());
});

test('an applicant reaches the campus by each of its numbers', async () => {
  const campus = { key: 'jasmine', email: 'jasmine@school.example', phone: '023 000 012 / 012 000 300' };
  await show({ testingAccount: tested, testingCampus: campus });
  expect(screen.getByText('04/05/2013')).toBeTruthy();
  for (const name of ['jasmine@school.example', '023 000 012', '012 000 300']) {
    await fireEvent.press(screen.getByText(name));
  }
  expect(openedLinks).toEqual(['mailto:jasmine@school.example', 'tel:023 000 012', 'tel:012 000 300']);
});

test('today shows the hours of today, and all of them otherwise; who is in one batch needs no room', async () => {
  const today = WEEKDAYS.find((day) => day === getDayName())!;
  const tomorrow = WEEKDAYS[(WEEKDAYS.indexOf(today) + 1) % 7]!;
  const batch = { key: 'batch_8a', name: '8A' };
  const maths: ClassSchedule = {
    key: 'maths',
    batch,
    room: { key: 'a12', name: 'A12', floor: { text: 'First floor' }, campus: { key: 'jasmine', name: 'Jasmine' } },
    sessionItems: [
      { days: { [today]: true }, fromHours: '07:30 AM', toHours: '09:00 AM' },
      { days: { [tomorrow]: true }, fromHours: '01:30 PM', toHours: '03:00 PM' },
    ],
  };
  const student = { programAcademic: grade8, schedules: [maths], groupSchedule: [maths] };
  await show(student);
  expect(await screen.findByText('07:30 AM - 09:00 AM')).toBeTruthy();
  expect(screen.queryByText('01:30 PM - 03:00 PM')).toBeNull();
  expect(screen.getByText('8A')).toBeTruthy();
  expect(screen.queryByText(/A12/)).toBeNull();

  const other = { ...maths, key: 'english', batch: { key: 'batch_b1', name: 'B1' } };
  await screen.rerender(
    <StudentClassroomView {...nobody} {...student} selectedToday={false} groupSchedule={[maths, other]} />,
  );
  expect(await screen.findByText('01:30 PM - 03:00 PM')).toBeTruthy();
  expect(screen.getByText('Class: 8A, Room: A12, First floor at Jasmine')).toBeTruthy();
});
