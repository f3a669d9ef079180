import { translator } from '@/foundation/translator';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud } from '@/platform/cloud/memory';
import { createStores } from '..';
import { createNavigation } from '../testKit';

afterEach(async () => {
  translator.locale = 'en';
  clearAlerts();
  await cloud.setLine(true);
});

const wrongCode = async () => {
  const { auth } = createStores();
  await auth.loginWithPhoneNumber('855', '012345678', createNavigation());
  await auth.confirmCodeSignInWithPhone('not a code');
};
const noLine = async () => {
  await cloud.setLine(false);
  await createStores().auth.loginWithPhoneNumber('855', '012345678', createNavigation());
};

test.each([
  ['en', wrongCode, 'The code or password is wrong, or no longer valid. Please check it and try again.'],
  ['kh', wrongCode, 'លេខកូដ ឬពាក្យសម្ងាត់មិនត្រឹមត្រូវ ឬផុតកំណត់ហើយ។ សូមពិនិត្យ រួចព្យាយាមម្តងទៀត។'],
  ['en', noLine, 'There is no connection to the school.'],
  ['kh', noLine, 'មិនអាចភ្ជាប់ទៅសាលាបានទេ។'],
] as const)('signing in by phone fails with a sentence in %s', async (language, fail, sentence) => {
  translator.locale = language;
  await fail();
  expect(shownAlerts.map(({ text }) => text)).toEqual([sentence]);
});
