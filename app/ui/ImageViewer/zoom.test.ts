import { settle, WHOLE, zoomTo } from './zoom';

const frame = { width: 400, height: 800 };

test('what lies between the fingers stays there', () => {
  const at = { x: 100, y: -50 };
  const near = zoomTo(WHOLE, 2, at);
  expect(near).toEqual({ scale: 2, x: -100, y: 50 });
  expect(zoomTo(near, 1, at)).toEqual(WHOLE);
  expect(zoomTo(near, 2, at, { x: 130, y: -50 })).toEqual({ scale: 2, x: -70, y: 50 });
});

test.each([
  ['never leaves its frame', { scale: 2, x: 900, y: -900 }, { scale: 2, x: 200, y: -400 }],
  ['is no smaller than it', { scale: 0.7, x: 30, y: 0 }, WHOLE],
  ['is never enlarged without end', { scale: 9, x: 0, y: 0 }, { scale: 6, x: 0, y: 0 }],
])('a picture that is let go %s', (_what, zoom, settled) => expect(settle(zoom, frame)).toEqual(settled));
