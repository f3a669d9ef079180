import { orderByAsc } from '@/foundation/commonUtils';
import { asText } from '@/foundation/html/markup';
import type { SchoolProgram } from '@/foundation/records';
import { appCampusRef, shiftRef } from '@/foundation/refs/cloudRefs';
import { testingLevelsRef, testingProgramsRef } from '@/foundation/refs/testingRefs';
import { loading } from '../base/actions';
import { readList } from '../base/reads';
import type { TestingStore } from './TestingStore';

// The lists from which an applicant chooses. They share one field of the store.

const OLDEST_CHILD = 6;

function show(testing: TestingStore, read: () => Promise<readonly SchoolProgram[]>): Promise<void> {
  // The list may still hold the choices of another picker.
  testing.schoolPrograms = [];
  return loading(testing, 'loadingFetchSchoolProgram', async (isCurrent) => {
    const found = await read();
    if (isCurrent()) testing.schoolPrograms = found;
  });
}

export const fetchSchoolCampus = (testing: TestingStore) =>
  show(testing, () => readList({ ...appCampusRef(), orderBy: [['name']] }));

export const fetchShift = (testing: TestingStore) =>
  show(testing, async () => orderByAsc(await readList({ ...shiftRef(), where: [['status.key', '==', 1]] }), 'order'));

/** Leaves out the programmes for people who work, if the applicant is a child. */
export const fetchSchoolProgram = (testing: TestingStore, campusKey: string, age: number) =>
  show(testing, async () => {
    const programs = await readList(testingProgramsRef(campusKey));
    return age > OLDEST_CHILD ? programs : programs.filter(({ keyword }) => !asText(keyword).includes('PART-TIME'));
  });

export const fetchGradeByProgram = (testing: TestingStore, campusKey: string, programKey: string) =>
  show(testing, async () => orderByAsc(await readList(testingLevelsRef(campusKey, programKey)), 'order'));
