import type { Keyed, Maybe } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { DocumentRef, Query } from '@/platform/cloud/types';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';

// The older placement test: one skill after the other, with sets of questions for each.

export type Skill = 'vocabulary' | 'grammar' | 'reading';

/** The skills, each under the route of its page, in the order in which they are tested. */
export const TEST_ROUTE = ['vocabulary', 'grammar', 'reading'] as const satisfies readonly Skill[];

export interface SkillQuestion extends Keyed {
  readonly answer?: Maybe<{ readonly isCorrect?: boolean }>;
}

export interface SkillSet extends Keyed {
  readonly skillKey: Skill;
  readonly testingTypeKey?: Maybe<string>;
  readonly questions?: Maybe<readonly SkillQuestion[]>;
}

/** `students/{student}/placement_test/{key}`. Each skill that was begun has the student's set in a field of its name. */
export interface SkillTest extends Partial<Record<Skill, DocumentRef<SkillSet>>> {
  readonly starting?: boolean;
  /** The skill that comes next. */
  readonly testStatus?: Maybe<Skill>;
  readonly total_vocabulary?: number;
  readonly total_grammar?: number;
  readonly total_reading?: number;
}

/** Whose test it is. */
export interface SkillTester extends Keyed {
  readonly placementTestKey: string;
}

export const skillTestRef = ({ key, placementTestKey }: SkillTester) =>
  documentIn(collectionIn<SkillTest>(documentIn(studentProfileRef(), key), 'placement_test'), placementTestKey);

export const testerSetRef = (tester: SkillTester, skill: Skill, set: string) =>
  documentIn(collectionIn<SkillSet>(skillTestRef(tester), skill), set);

/** From the best to the weakest: how many answers on average have to be right. */
const readingLevels = [
  { above: 9, collection: 'reading_u' },
  { above: 4, collection: 'reading_p' },
  { above: -Infinity, collection: 'reading_b' },
] as const;

/** Where the sets of a skill are. How well the first two went decides what is read. */
export function setsOf(skill: Skill, { total_vocabulary = 0, total_grammar = 0 }: SkillTest): Query<SkillSet> {
  const average = (total_vocabulary + total_grammar) / 2;
  const reading = readingLevels.find(({ above }) => average > above)?.collection ?? 'reading_b';
  const collections = { vocabulary: 'vocabulary_pi', grammar: 'grammar_be', reading };
  return collectionIn<SkillSet>(documentRef('placement_test', skill), collections[skill]);
}

export const placementTestLevel = (total: number, correct: number, testingTypeKey: Maybe<string>) => ({
  testingTypeKey: testingTypeKey ?? null,
  percent: total ? Math.round((100 * correct) / total) : 0,
});
