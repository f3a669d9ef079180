/*
 * Guards the country table against edits that would move or damage entries: its order at chosen
 * places, unique abbreviations, and the form of codes and flags.
 */
import { COUNTRIES } from './countries';

test('countries stand by their English names, Cambodia where the phone page looks for it', () => {
  // A country added or removed before Cambodia moves it from index 34 and fails here.
  expect(COUNTRIES[34]).toMatchObject({ name: 'Cambodia (កម្ពុជា)', abbreviation: 'KH', callingCode: '855' });
  expect(COUNTRIES.slice(0, 3).map(({ name }) => name)).toEqual([
    'Afghanistan (\u202bافغانستان\u202c\u200e)',
    'Albania (Shqipëri)',
    'Algeria (\u202bالجزائر\u202c\u200e)',
  ]);
  expect(new Set(COUNTRIES.map(({ abbreviation }) => abbreviation)).size).toBe(COUNTRIES.length);
  for (const { callingCode, flag } of COUNTRIES) {
    expect(callingCode).toMatch(/^(1|\d{2,3}|7)$/);
    expect(flag).toMatch(/^data:image\/png;base64,/);
  }
});
