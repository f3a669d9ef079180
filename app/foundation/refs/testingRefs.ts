import type { Fields, Query } from '@/platform/cloud/types';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import type {
  Keyed,
  Maybe,
  PlacementTestQuestion,
  PlacementTestSet,
  TestingOptions,
  TestingRegistration,
  TrainingLevel,
  TrainingProgram,
  WritingAnswer,
} from '../records';
import { type Key, testingCampusRef } from './cloudRefs';

/** The duration and the price of placement tests, and the programmes that have their own kinds. */
export const testingOptionRef = () => documentRef<TestingOptions>('testing_options', 'general');

/** Everybody who registered for a placement test. */
export const accountTestingRef = (): Query<TestingRegistration> => ({ collection: 'testing' });

export const testingRef = (serialId: string, phone: string): Query<TestingRegistration> => ({
  ...accountTestingRef(),
  where: [
    ['serial_id', '==', serialId],
    ['mobile_phone', '==', phone],
  ],
});

/** Payments of tests. */
export const onlineTestingRef = (): Query<Fields> => ({ collection: 'online_testing' });

// The question banks, from which an applicant's sets are copied

const bank = (collection: string): Query<PlacementTestSet> => ({ collection });
export const testingGepRef = () => bank('testing_gep');
export const testingKindergartenRef = () => bank('testing_kindergarten');
/** The sets of all DEZ and IEP tests. */
export const testingDezWithoutConditionRef = () => bank('testing_dez');

export const testingDezRef = (
  examType: Maybe<Keyed>,
  subject: Maybe<Keyed<number>>,
  level: Maybe<TrainingLevel>,
): Query<PlacementTestSet> => ({
  ...testingDezWithoutConditionRef(),
  where: [
    ['exam_type.key', '==', examType?.key ?? null],
    ['subject.key', '==', subject?.key ?? null],
    ['programLevelKey', '==', level?.grade?.key ?? null],
  ],
});

export const testingIEPRef = (subject: Maybe<Keyed<number>>, levelKey: Maybe<string>): Query<PlacementTestSet> => ({
  ...testingDezWithoutConditionRef(),
  where: [
    ['subject.key', '==', subject?.key ?? null],
    ['programLevelKey', '==', levelKey ?? null],
  ],
});

/** The questions of a set that does not hold them itself. */
export const questionsOfSetRef = (sets: Query<PlacementTestSet>, set: Key) =>
  collectionIn<PlacementTestQuestion>(documentIn(sets, set), 'questions');

/** The question sets of one applicant. */
export const testerSetsRef = (testing: Key) =>
  collectionIn<PlacementTestSet>(documentIn(accountTestingRef(), testing), 'placementTest');

export const writingAnswerRef = (testing: Key, set: Key) =>
  documentIn(collectionIn<WritingAnswer>(documentIn(testerSetsRef(testing), set), 'writing_answer'), set);

// What an applicant can choose from at a campus

export const testingProgramsRef = (campus: Key) =>
  collectionIn<TrainingProgram>(documentIn(testingCampusRef(), campus), 'training_programs');

export const testingLevelsRef = (campus: Key, program: Key): Query<TrainingLevel> => ({
  ...collectionIn<TrainingLevel>(documentIn(testingCampusRef(), campus), 'training_levels'),
  where: [['program.key', '==', program ?? null]],
});
