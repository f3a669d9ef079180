import { cloud, school } from '@/platform/cloud/memory';
import { findPicture, TransformImageSameTokenNo } from './thumbnails';

const at = (name: string) => `https://files.test/v0/o/${name}?alt=media&token=t1`;

test.each([
  ['a stored picture', at('photo%2Fabc.jpg'), at('photo%2Fthumbs%2Fabc_200x200.jpg')],
  ['at the top', at('abc.jpg'), at('thumbs%2Fabc_200x200.jpg')],
  ['without an extension', at('a.b%2Fabc'), at('a.b%2Fthumbs%2Fabc_200x200')],
  [
    'with two dots and Khmer letters',
    at(encodeURIComponent('រូប/a.b c.png')),
    at(encodeURIComponent('រូប/thumbs/a.b c_200x200.png')),
  ],
  ['with a stray per cent sign', at('100%.jpg'), at('thumbs%2F100%25_200x200.jpg')],
  ['without a query', 'HTTP://files.test/o/abc.jpg', 'HTTP://files.test/o/thumbs%2Fabc_200x200.jpg'],
  [
    'with a path in its query',
    'https://files.test/o/abc.jpg?from=a/b.png',
    'https://files.test/o/thumbs%2Fabc_200x200.jpg?from=a/b.png',
  ],
  ['within the address itself', 'Data:image/png;base64,AAAA', 'Data:image/png;base64,AAAA'],
])('the small copy of a picture %s', (_what, uri, small) => {
  expect(TransformImageSameTokenNo({ uri }, 200)).toEqual({ uri: small });
  expect(TransformImageSameTokenNo({ uri })).toEqual({ uri });
});

test('pictures of the app stay, and files of the device have no copies', () => {
  const inBrowser = { uri: '/assets/logo.svg', width: 10, height: 10 };
  expect(TransformImageSameTokenNo(7, 200)).toBe(7);
  expect(TransformImageSameTokenNo(inBrowser, 200)).toBe(inBrowser);
  expect(TransformImageSameTokenNo({ uri: 'file:///photo.jpg' }, 200)).toBeNull();
});

test('the cloud is asked for the copy’s own address, and without one the known address stays', async () => {
  school.change({ files: { 'photo/thumbs/abc_200x200.jpg': { type: 'image/jpeg', size: 1, token: 'new' } } });
  const address = at('photo%2Fabc.jpg');
  expect(await findPicture(address, '200')).toBe(await cloud.files.addressOf('photo/thumbs/abc_200x200.jpg'));
  expect(await findPicture(address, '720')).toBe(address);
  expect(await findPicture(address)).toBe(address);
});
