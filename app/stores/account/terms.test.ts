import { openApp, put, schoolClass } from '../testKit';

test('the open terms of the school, by kind, and a switch to one of them', async () => {
  const open = { status: { key: 1 }, school: { key: 'lrd_school' } };
  const terms = [
    { ...open, key: 'year_2025', termType: { key: 1 }, startDateKey: 20250901 },
    { ...open, key: 'year_2026', termType: { key: 1 }, startDateKey: 20260901 },
    { ...open, key: 'term_1', termType: { key: 2 }, startDateKey: 20260901 },
    { ...open, key: 'camp', termType: { key: 3 }, startDateKey: 20260901 },
    { ...open, key: 'closed', termType: { key: 1 }, status: { key: 2 } },
    { ...open, key: 'elsewhere', termType: { key: 1 }, school: { key: 'orva_school' } },
  ] as const;
  await put(Object.fromEntries(terms.map((term) => [`academic_year/${term.key}`, term])));
  const lecturer = openApp({ key: 'teacher_1' });
  await lecturer.fetchOnlineTerm();
  expect(lecturer.allTermAsSection).toMatchObject([
    { title: 'Year Base', data: [{ key: 'year_2026' }, { key: 'year_2025' }] },
    { title: 'Term Base', data: [{ key: 'term_1' }] },
  ]);

  const done = jest.fn();
  lecturer.fetchSelectTerm(terms[2], done);
  lecturer.schedules = lecturer.todaySchedules = [schoolClass('math')];
  lecturer.fetchSelectTerm(terms[3], done);
  expect(lecturer).toMatchObject({ term: { key: 'term_1' }, schedules: [], todaySchedules: [] });
  expect(done).toHaveBeenCalledTimes(1);
});
