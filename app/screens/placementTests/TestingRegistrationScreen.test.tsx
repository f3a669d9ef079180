import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { sqlDate } from '@/foundation/formatUtils';
import type { Routes } from '@/foundation/routes';
import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { put, read } from '@/stores/testKit';
import { open } from '../testKit';
import { completed, emptyForm, errorsOf } from './testingForm';
import TestingRegistrationScreen from './TestingRegistrationScreen';

/** The parameters of the picker that was opened last. */
const mockPicker: { current?: Routes['SCHOOL_PROGRAM'] } = {};
jest.mock('@/ui/navigation', () => {
  const navigation = {
    navigate: (_name: string, params: Routes['SCHOOL_PROGRAM']) => (mockPicker.current = params),
    replaceFrom: jest.fn(),
    reset: jest.fn(),
  };
  return {
    ...jest.requireActual<object>('@/ui/navigation'),
    useAppNavigation: () => navigation,
    rootNavigation: navigation,
  };
});

const press = (text: string) => fireEvent.press(screen.getAllByText(text).at(-1)!);
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const register = () => fireEvent.press(screen.getByRole('button', { name: 'Register now' }));

async function pick(row: string, choice: object) {
  await press(row);
  await act(async () => (mockPicker.current?.onSelectedCampus as (picked: object) => void)(choice));
}

const campus = { key: 'jasmine', name: 'Jasmine Campus' };
const gep = { key: 'gep', name: 'General English (GEP)' };
const dez = { key: 'dez', name: 'Khmer School (DEZ)' };
const shift = { key: 'morning', name: 'Morning' };

beforeEach(clearAlerts);

test('each choice asks for the one before it, and takes back those after it', async () => {
  await open(TestingRegistrationScreen);
  await press('Program');
  await press('Shift');
  expect(shownAlerts.map(({ title }) => title)).toEqual(['Please choose campus.', 'Please choose program.']);
  clearAlerts();

  await pick('Campus', campus);
  await pick('Program', dez);
  expect(mockPicker.current).toMatchObject({ selectType: 'PROGRAM', selectedCampus: campus });
  await press('Shift');
  expect(shownAlerts.map(({ title }) => title)).toEqual(['Please choose level.']);
  clearAlerts();
  await pick('Level', { key: 'grade_4', name: 'Grade 4' });
  await pick('Shift', shift);
  expect(screen.getByText('Morning')).toBeOnTheScreen();

  await pick('Program', gep);
  expect(screen.queryByText('Level')).toBeNull();
  expect(screen.queryByText('Morning')).toBeNull();
});

test('a blank is no name and does not belong to one, and nobody is born tomorrow', () => {
  const form = { ...emptyForm, khLastName: 'សុខ ', khFirstName: 'តារា', lastName: ' sok', phoneNumber: '0123456789' };
  const whole = { ...form, firstName: 'dara ', campus, program: gep, shift };
  expect(completed(whole)).toMatchObject({ khLastName: 'សុខ', lastName: 'SOK', firstName: 'DARA' });
  expect(errorsOf({ ...whole, firstName: ' ' })).toEqual({ firstName: 'Enter English First Name' });
  const day = (days: number) => sqlDate(new Date(Date.now() + days * 86_400_000));
  expect(completed({ ...whole, birthDate: day(0) })).not.toBeNull();
  expect(errorsOf({ ...whole, birthDate: day(1) })).toEqual({ birthDate: true });
});

test('a phone number counts however it is written, and a wrong one is named', () => {
  const names = { khLastName: 'សុខ', khFirstName: 'តារា', lastName: 'sok', firstName: 'dara' };
  const errors = (phoneNumber: string) =>
    errorsOf({ ...emptyForm, ...names, phoneNumber, campus, program: gep, shift });
  expect(['12345678', '+85512345678', '0123456789'].map(errors)).toEqual([{}, {}, {}]);
  expect(errors('1234567')).toEqual({ phoneNumber: 'Please enter your phone number properly.' });
  expect(errors('')).toEqual({ phoneNumber: true });
});

test('whoever is signed in is asked before something that they wrote is lost', async () => {
  await put({ 'testing_options/general': { serial_number: 0 }, 'students/former': { key: 'former' } });
  const { student, outbox } = await open(TestingRegistrationScreen);
  await type('Last Name (Khmer)', 'សុខ');
  await type('First Name (Khmer)', 'តារា');
  await type('Last Name', 'sok');
  await type('First Name', 'dara');
  await type('Phone number', '0123456789');
  await pick('Campus', campus);
  await pick('Program', gep);
  await register();
  expect(shownAlerts.at(-1)?.text).toBe('Please fill in all your information.');
  clearAlerts();
  await pick('Shift', shift);

  const post = { id: 'post', uid: 'former', kind: 'message', place: '', at: new Date(), files: [], what: {} };
  await act(async () => {
    student.uid = 'former';
    outbox.list([{ ...post, text: 'Are you there?', state: 'refused' }]);
  });
  await register();
  await waitFor(() => expect(shownAlerts.at(-1)?.text).toContain('Are you there?'));
  pressAlert('No');
  expect(await read('testing_options/general')).toMatchObject({ serial_number: 0 });
  await register();
  await waitFor(() => expect(shownAlerts).toHaveLength(2));
  pressAlert('Yes');
  await waitFor(async () => expect(await read('testing_options/general')).toMatchObject({ serial_number: 1 }));
});
