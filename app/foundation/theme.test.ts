import { readFileSync } from 'node:fs';
import { windowAtStart } from '@/platform/window';
import { SCHOOL, type SchoolFlavour } from './schoolFlavours';
import schoolNames from './schoolNames.json';
import { IMAGES, THEME } from './theme';

const buildFor = async (school: string) => {
  jest.resetModules();
  process.env.EXPO_PUBLIC_SCHOOL = school;
  const { SCHOOL } = await import('./schoolFlavours');
  return { SCHOOL, ...(await import('./theme')) };
};
afterEach(() => {
  delete process.env.EXPO_PUBLIC_SCHOOL;
});

test('colours, measures and pictures stand side by side and hide none of each other', () => {
  expect(Object.keys(IMAGES)).toHaveLength(194);
  expect(Object.keys(THEME)).toHaveLength(339);
  expect([THEME.VIEW_PORT_WIDTH, THEME.VIEW_PORT_HEIGHT]).toEqual([windowAtStart.width, windowAtStart.height]);
});

test('people without a photo have one in the cloud', () => {
  expect(THEME.AVATAR_ACCOUNT).toBe('http://localhost:4400/files/o/shared%2Favatar-account.svg?alt=media');
});

test.each([
  ['lrd_school', '#50b343', '#0AAB49', '#0AAB49'],
  ['zent_school', '#2e3192', '#42459c', '#37A9FE'],
  ['kestavin_school', '#BA2031', '#a21a2d', '#a21a2d'],
])('the build for %s has its own colours', async (school, primary, main, second) => {
  const { THEME: theme } = await buildFor(school);
  expect([theme.PRIMARY, theme.KESTA_GRADIENT_2[0], theme.KESTA_GRADIENT_3[0]]).toEqual([primary, main, second]);
  expect(theme.PRIMARY_ALPHA).toBe('rgba(186, 32, 49, 0.2)');
});

test.each([
  ['rudo_school', [false, true, false]],
  ['zent_school', [true, true, false]],
  ['orva_school', [true, true, true]],
])('%s links to what it has: website, social page, videos', async (school, has) => {
  const { school_website, facebook, youtube } = (await buildFor(school)).SCHOOL;
  expect([school_website, facebook, youtube].map(Boolean)).toEqual(has);
});

const repeated = (values: readonly string[]) => values.filter((value, index) => values.indexOf(value) < index);

test('no school has the name, texts or colours of another one', async () => {
  const schools: SchoolFlavour[] = [];
  for (const school of Object.keys(schoolNames)) schools.push((await buildFor(school)).SCHOOL);
  const isShared = (field: keyof SchoolFlavour) =>
    repeated(schools.map((school) => JSON.stringify(school[field]))).length > 0;
  // In tests all pictures are the same number.
  const fields = (Object.keys(SCHOOL) as (keyof SchoolFlavour)[]).filter((field) => typeof SCHOOL[field] !== 'number');
  expect(fields.filter(isShared)).toEqual(['file', 'school_website', 'facebook', 'youtube']);
});

test('no school has a picture of another one, but for the cover', () => {
  const code = readFileSync('app/foundation/schoolFlavours.ts', 'utf8');
  // RUDO has its name in two forms only.
  expect(repeated(code.match(/schools\/\w+\/(?!cover)[\w-]+/g) ?? [])).toEqual(['schools/rudo/label-r']);
});
