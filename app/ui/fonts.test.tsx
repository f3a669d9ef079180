import { fontStyle } from './fonts';

test.each([
  ['SFProText', 'Regular', 'SFProText-Regular', 'SFProText-Regular', '300'],
  ['SFProText', 'Bold', 'SFProText-Bold', 'SFProText-Bold', '600'],
  ['GoogleSans', 'SemiBold', 'Google Sans', 'GoogleSans-SemiBold', '600'],
  ['Georgia', 'Normal', 'Georgia', 'Georgia', undefined],
  ['Moul', 'Regular', 'Moul', 'Moul-Regular', '400'],
] as const)('%s %s', (face, weight, family, file, fontWeight) => {
  expect(fontStyle(face, weight, family, 'android')).toEqual({ fontFamily: file });
  expect(fontStyle(face, weight, family, 'ios')).toEqual({ fontFamily: family, fontWeight });
});
