import { currentLocale, type Language, lookUp, strings, translator } from '.';
import { en } from './en';
import { kh } from './kh';

const speaking = (language: Language, key: string) => {
  translator.locale = language;
  return lookUp(key);
};

test.each<[Language, string, string]>([
  ['en', 'signin', 'Sign in'],
  ['en', 'signIn', 'Sign In'],
  ['en', 'youhaveQuestionLeft', 'You have <remaining> questions left to finish.'],
  ['kh', 'home', 'ទំព័រដើម'],
  ['kh', 'tryAgain', 'ព្យាយាមម្តងទៀត'],
  ['kh', 'pleaseChooseDateAndReason', 'Please choose Date And Reason.'],
  ['en', 'OK', 'OK (en)'],
  ['kh', 'constructor', 'constructor (kh)'],
])('in %s, %s reads “%s”', (language, key, text) => {
  expect(speaking(language, key)).toBe(text);
});

test('a language that the app does not speak reads English', () => {
  expect(speaking('zh' as Language, 'account')).toBe(en.account);
});

test('a change of the language leaves the device its own', () => {
  const before = currentLocale;
  translator.locale = 'kh';
  expect([strings('account'), currentLocale]).toEqual(['គណនី', before]);
});

test('every text but one is there in Khmer, with the same markers', () => {
  const keys = Object.keys(en) as (keyof typeof en)[];
  expect(keys).toHaveLength(550);
  expect(keys.filter((key) => !kh[key])).toEqual(['pleaseChooseDateAndReason']);
  expect(keys.filter((key) => /[<\n]/.test(`${en[key]}${kh[key]}`))).toEqual(['youhaveQuestionLeft']);
  expect(kh.youhaveQuestionLeft).toContain('<remaining>');
});
