import { render } from '@testing-library/react-native';
import { openPages } from '@/platform/webPage/memory';
import { DocumentViewer } from './DocumentViewer';

const viewer = 'http://localhost:4400/viewer?url=';

test.each([
  ['https://files.test/a.pdf', 'https://files.test/a.pdf'],
  [
    'https://files.test/o/a%2Fគណិត 1+2#3.pdf?alt=media&token=t',
    'https://files.test/o/a%252Fគណិត%201%2B2%233.pdf?alt=media%26token=t',
  ],
  [undefined, null],
])('the viewer opens %s', async (source, address) => {
  await render(<DocumentViewer source={source} />);
  expect(openPages.get('Document')?.source).toMatchObject({ uri: address === null ? '' : viewer + address });
});

test('only the office viewer for computers is told that it faces one', async () => {
  await render(<DocumentViewer source="https://files.test/a.docx" mode="pc" />);
  expect(openPages.get('Document')?.source).toMatchObject({ userAgent: undefined });
  await render(<DocumentViewer source="https://files.test/a.docx" mode="pc" service="microsoft" />);
  expect(openPages.get('Document')?.source).toMatchObject({ userAgent: expect.stringContaining('Windows') });
});
