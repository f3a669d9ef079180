import { sharing } from './index.web';

/** Safari refuses a page that is opened after the touch. */
let isTouched = false;
const page = { document: { body: {} }, location: { replace: jest.fn() }, close: jest.fn() };
const saved = jest.fn();
const link = () => {
  const own = { download: '', click: () => saved(own.download), remove() {} };
  return own;
};

Object.assign(globalThis, {
  open: () => (isTouched ? page : null),
  document: { createElement: link, body: { append() {} } },
});

/** Touches a file that is fetched first. */
async function touch(name: string, file: string | null) {
  isTouched = true;
  const opened = sharing.openFile(new Promise((resolve) => setTimeout(resolve, 5, file)), name);
  isTouched = false;
  return opened;
}

beforeEach(() => jest.clearAllMocks());

test('a file that has yet to be fetched opens in a page of its own', async () => {
  await touch('plan.pdf', 'data:application/pdf,plan');
  expect(page.location.replace).toHaveBeenCalledWith('data:application/pdf,plan');
  expect(saved).not.toHaveBeenCalled();
});

test.each([
  ['cannot be had leaves no empty page', 'plan.pdf', null, []],
  ['is no picture, whatever its name says, is saved', 'photo.png', 'data:text/html,code', [['photo.png']]],
  ['no browser shows is saved', 'plan.docx', 'data:application/msword,plan', [['plan.docx']]],
])('a file that %s', async (_what, name, file, files) => {
  expect(await touch(name, file)).toBe(true);
  expect(page.location.replace).not.toHaveBeenCalled();
  expect(page.close).toHaveBeenCalledTimes(name === 'plan.docx' ? 0 : 1);
  expect(saved.mock.calls).toEqual(files);
});
