/*
 * Renders ProfileView with a student's and a parent's account and checks which rows appear. The
 * safe area gets fixed metrics, so the page can be laid out without a device.
 */
import { render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { Account } from '@/foundation/records';
import { phone } from '@/ui/testKit';
import { ProfileView } from './ProfileView';

const show = (account: Account, isParent: boolean) =>
  render(
    <SafeAreaProvider initialMetrics={phone}>
      <ProfileView
        account={account}
        isParent={isParent}
        language="en"
        uploading={false}
        showQr={false}
        onShowQr={jest.fn()}
        onChangePhoto={jest.fn()}
        onChangePassword={jest.fn()}
        onBack={jest.fn()}
      />
    </SafeAreaProvider>,
  );

// Months count from 0 in the Date constructor, so (2013, 4, 4) is shown as 2013-05-04. The missing
// email gives the single 'Unknown'; getByText would throw if a second row showed it.
test('a student sees all that the school knows, and what it does not', async () => {
  await show({ key: 's', full_name: 'Sovann Rithy', dob: new Date(2013, 4, 4), mobile_phone: '012000001' }, false);
  for (const text of ['2013-05-04', 'ID: ', '012000001', 'Unknown']) expect(screen.getByText(text)).toBeTruthy();
  expect(screen.getByRole('button', { name: /Sovann Rithy/ })).toBeTruthy();
});

// The account does have an email, which proves that the row is left out for parents and not merely
// empty.
test('a parent is known by name and phone, and has no code to scan', async () => {
  await show({ key: 'p', full_name: 'Kong Sreypov', phone: '012000101', email_address: 'k@school.test' }, true);
  expect(screen.getByText('012000101')).toBeTruthy();
  expect(screen.queryByRole('button', { name: /Kong Sreypov/ })).toBeNull();
  for (const text of ['k@school.test', 'ID: ', 'Unknown']) expect(screen.queryByText(text)).toBeNull();
});
