import sampleCharts, { ARRAY_SUBJECT_DATA, LANGUAGES, MONTH_DATA } from './commonTables';
import { ACTIVITY_TYPES } from './activityTables';
import { PRESENT_STATUS_BUTTON, skillButton } from './buttonTables';
import { PRESENT_STATUS_LIST } from './attendanceTables';
import { ArrayImage, Slide1 } from './invoiceTables';

test('keys that screens count on stand where they look for them', () => {
  expect(ARRAY_SUBJECT_DATA.map(({ key }) => key)).toEqual([1, 2, 3]);
  expect(PRESENT_STATUS_LIST.map(({ key }) => key)).toEqual([1, 2, 3, 4, 5]);
  expect(PRESENT_STATUS_BUTTON.map(({ key }) => key)).toEqual([1, 2, 3, 5, 6]);
  expect(MONTH_DATA.map(({ key, id }) => Number(id) - key)).toEqual(Array(12).fill(0));
  expect(Object.entries(ACTIVITY_TYPES).filter(([name, { key }]) => name !== key)).toEqual([]);
});

test('every picture of a table is there', () => {
  expect([...LANGUAGES, ...skillButton].filter(({ icon }) => !icon)).toEqual([]);
  expect([Slide1.length, ArrayImage.length, sampleCharts.spendingsPerYear.length]).toEqual([4, 14, 24]);
});
