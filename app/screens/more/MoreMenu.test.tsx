/*
 * Tests what the menu offers to students, instructors, parents, guests and people signed in with
 * another service. The whole list view is rendered with mock handlers, so the header and the
 * entries are checked together.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { Account } from '@/foundation/records';
import type { LoginType } from '@/foundation/routes';
import { phone } from '@/ui/testKit';
import type { MoreMenuProps } from './MoreMenu';
import { MoreMenuListView } from './MoreMenuListView';

/**
 * With satisfies the names are checked against the menu's props, while the values keep their mock
 * type, which mockClear needs.
 */
const handlers = {
  onProfile: jest.fn(),
  onSemester: jest.fn(),
  onNews: jest.fn(),
  onEvents: jest.fn(),
  onPartners: jest.fn(),
  onHoliday: jest.fn(),
  onParent: jest.fn(),
  onChangePassword: jest.fn(),
  onOpenChooseLanguage: jest.fn(),
  onChooseLanguage: jest.fn(),
  onSignOut: jest.fn(),
} satisfies Partial<MoreMenuProps>;

const show = (account: Account, loginType: LoginType | null, isSocial = false) =>
  render(
    <SafeAreaProvider initialMetrics={phone}>
      <MoreMenuListView {...handlers} {...{ account, loginType, isSocial }} language="en" isShowModalLanguage={false} />
    </SafeAreaProvider>,
  );

const offers = (text: string) => screen.queryByText(text) !== null;
const known = { id: 'u1', key: 'u1', full_name: 'Kong Sreypov' };

// The line shows the first identifier the account has. Both parents have only a phone number, but
// the first has an id and so reads "ID", the second "Phone". A parent's card does not react to a
// press, hence 0 calls.
test.each([
  { loginType: 'STUDENT', account: { ...known, trx_id: '1001' }, line: 'ID: 1001', profile: 1 },
  { loginType: 'INSTRUCTOR', account: { ...known, code: 'T001' }, line: 'ID: T001', profile: 1 },
  { loginType: 'PARENT', account: { ...known, phone: '012000101' }, line: 'ID: 012000101', profile: 0 },
  { loginType: 'PARENT', account: { full_name: 'Kong', phone: '012000101' }, line: 'Phone: 012000101', profile: 0 },
] as const)('$loginType is shown as “$line”', async ({ loginType, account, line, profile }) => {
  // The mocks are shared by all the rows, so calls from the row before would be counted too.
  handlers.onProfile.mockClear();
  await show(account, loginType);
  await fireEvent.press(screen.getByText(line));
  expect(handlers.onProfile).toHaveBeenCalledTimes(profile);
  expect(screen.queryAllByRole('button', { name: 'Scan my QR' })).toHaveLength(loginType === 'STUDENT' ? 1 : 0);
  expect(offers('Scan student account')).toBe(loginType === 'PARENT');
  expect([offers('Change password'), offers('Log out')]).toEqual([true, true]);
});

test('a guest has no account to change, and somebody of another service no password', async () => {
  await show({}, null);
  expect([offers('Register guardian account'), offers('Log out')]).toEqual([true, false]);
  // A second render in the same test; screen now looks at this one.
  await show(known, 'PARENT', true);
  expect([offers('Change password'), offers('Log out')]).toEqual([false, true]);
});
