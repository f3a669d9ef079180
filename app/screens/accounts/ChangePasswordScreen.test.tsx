/*
 * Goes through the password form in the order of its checks: empty fields first, then the length,
 * then the comparison, and at last the request. The steps build on each other, as the typed texts
 * and the alerts of earlier steps remain.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { open } from '../testKit';
import ChangePasswordScreen from './ChangePasswordScreen';

// The screen takes only `goBack` from the navigation, so no navigator has to be set up around it.
jest.mock('@/ui/navigation', () => ({ useAppNavigation: () => ({ goBack: jest.fn() }) }));

const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const change = () => fireEvent.press(screen.getByRole('button', { name: 'Change' }));

test('what is typed is checked before anybody is asked', async () => {
  await open(ChangePasswordScreen);
  await change();
  expect(screen.getAllByText('This field is required')).toHaveLength(3);
  // The page leads to the first field, whose error has to stay until the person goes there.
  const first = screen.getByLabelText('Old password *');
  await fireEvent(first, 'focus');
  expect(screen.getAllByText('This field is required')).toHaveLength(3);
  await fireEvent(first, 'blur');
  // The field was left in between, so this visit counts as the person's own and takes its error
  // away: 3 become 2.
  await fireEvent(first, 'focus');
  expect(screen.getAllByText('This field is required')).toHaveLength(2);

  await type('Old password *', 'classroom');
  await type('New Password *', '12345');
  await type('Confirm password *', '12345');
  // The two new passwords match, but 5 characters are fewer than 6, so the alert about the length
  // comes and nothing is compared.
  await change();
  pressAlert();
  await type('New Password *', '123456');
  // Now the length is enough, but '123456' differs from the '12345' still in the other field: a
  // second alert with the same title.
  await change();
  pressAlert();
  await type('Confirm password *', '123456');
  await change();
  await waitFor(() => expect(shownAlerts).toHaveLength(3));
  expect(shownAlerts.map(({ title }) => title)).toEqual([
    'Invalid password',
    'Invalid password',
    // The new password was sent, but nobody is signed in.
    'Change Password Failed',
  ]);
});
