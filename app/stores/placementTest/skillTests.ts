// No page uses this. It belongs to the older placement test, which tests one skill after the other with a question set
// for each.
import type { Keyed, Maybe } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { DocumentRef, Query } from '@/platform/cloud/types';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';

export type Skill = 'vocabulary' | 'grammar' | 'reading';

/** The skills in the order in which they are tested. Each is also the route of its page. */
export const TEST_ROUTE = ['vocabulary', 'grammar', 'reading'] as const satisfies readonly Skill[];

export interface SkillQuestion extends Keyed {
  readonly answer?: Maybe<{ readonly isCorrect?: boolean }>;
}

export interface SkillSet extends Keyed {
  readonly skillKey: Skill;
  readonly testingTypeKey?: Maybe<string>;
  readonly questions?: Maybe<readonly SkillQuestion[]>;
}

/**
 * `students/{student}/placement_test/{key}`. For each skill that was started, a field of that name refers to the
 * student's question set.
 */
export interface SkillTest extends Partial<Record<Skill, DocumentRef<SkillSet>>> {
  readonly starting?: boolean;
  /** The next skill. */
  readonly testStatus?: Maybe<Skill>;
  readonly total_vocabulary?: number;
  readonly total_grammar?: number;
  readonly total_reading?: number;
}

/** The student who takes the test. */
export interface SkillTester extends Keyed {
  readonly placementTestKey: string;
}

export const skillTestRef = ({ key, placementTestKey }: SkillTester) =>
  documentIn(collectionIn<SkillTest>(documentIn(studentProfileRef(), key), 'placement_test'), placementTestKey);

export const testerSetRef = (tester: SkillTester, skill: Skill, set: string) =>
  documentIn(collectionIn<SkillSet>(skillTestRef(tester), skill), set);

/** How many right answers a student needs on average for each reading level, the best first. */
const readingLevels = [
  { above: 9, collection: 'reading_u' },
  { above: 4, collection: 'reading_p' },
  { above: -Infinity, collection: 'reading_b' },
] as const;

/** The question sets for a skill. Reading depends on the results of the first two. */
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
