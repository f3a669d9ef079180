import { updateObjArray } from '../app/foundation/commonUtils/lists';
import type {
  ActivityProgress,
  ActivityResult,
  EnglishLesson,
  EnglishLevel,
  EnglishModule,
  LevelProgress,
  StudentProfile,
} from '../app/foundation/records';
import type { Fields } from '../app/platform/cloud/types';
import type { DocumentStore } from './documents';
import type { Changes } from './put';

const RESULT =
  /^((students\/[^/]+)\/admissions\/[^/]+\/levels\/([^/]+))\/lessons\/([^/]+)\/activity_types\/[^/]+\/activities\/([^/]+)$/;

type Done = NonNullable<ActivityProgress['activityDetailRef']>;
type Figure = 'totalCompleted' | 'totalCorrect';

function average(modules: readonly EnglishModule[], done: Done, figure: Figure) {
  const figures = modules.map((module) => done.find(({ key }) => key === module.defaultActivityKey)?.[figure] ?? 0);
  return figures.length && figures.reduce((total, one) => total + one, 0) / figures.length;
}

/** The progress in a lesson. Modules that were not started count as 0. */
function lessonDetail(key: string, modules: readonly EnglishModule[], done: Done) {
  const skills = [...new Set(modules.flatMap(({ skillKey }) => skillKey ?? []))];
  return {
    key,
    totalCompleted: average(modules, done, 'totalCompleted'),
    totalCorrect: average(modules, done, 'totalCorrect'),
    skills: skills.map((skill) => {
      const ofSkill = modules.filter(({ skillKey }) => skillKey === skill);
      return { key: skill, totalSkillCorrect: average(ofSkill, done, 'totalCorrect') };
    }),
  };
}

/**
 * The app stores a student's answers in an exercise, but only reads the progress. The school's office computes it after
 * each result, for the lesson, the skill and the level. Progress that is written in the same step stays as it was
 * written.
 */
export function followResults(changed: Changes<Fields>, before: Pick<DocumentStore, 'get'>): Changes<Fields> {
  const anew: Record<string, Fields> = {};
  const now = <Stored>(path: string) => (anew[path] ?? changed[path] ?? before.get(path) ?? {}) as Partial<Stored>;

  for (const [path, fields] of Object.entries(changed)) {
    const [, level = '', student = '', levelKey, lesson = '', activity = ''] = RESULT.exec(path) ?? [];
    if (!fields || !level) continue;
    const { startDate, endDate, totalCompleted, totalCorrect, skillKey } = fields as unknown as ActivityResult;
    const figures = { startDate, endDate, totalCompleted, totalCorrect };
    const profile = now<StudentProfile>(student);
    const course = profile.currentLevelKey === levelKey ? profile.currentLevelRef?.$ref : undefined;
    const modulesOf = (unit: string) => (course && now<EnglishLesson>(`${course}/${unit}`).moduleRef) || [];
    const add = (unit: string, key: string) => {
      const place = `${level}/${unit}`;
      const done = updateObjArray(now<ActivityProgress>(place).activityDetailRef, { key, ...figures });
      anew[place] = { key: unit.split('/')[1], activityDetailRef: done };
      return done;
    };

    // The list of a skill opens the result below the first lesson that has the activity. If there is none, it opens one
    // below a lesson without the activity, where results from skills were once stored.
    const isOpenedFromSkill = () => {
      const lessons = (course && now<EnglishLevel>(course).lessonRef?.map(({ key }) => key)) || [];
      const right = lessons.filter((key) =>
        now<EnglishLesson>(`${course}/lessons/${key}`).activityKey?.includes(activity),
      );
      if (!right.length || right[0] === lesson) return true;
      const first = path.replace(`/lessons/${lesson}/`, `/lessons/${right[0]}/`);
      return !right.includes(lesson) && !now<ActivityResult>(first).key;
    };

    const done = add(`lessons/${lesson}`, activity);
    const skill = `skills/${skillKey}`;
    const module = modulesOf(skill).find(({ defaultActivityKey }) => defaultActivityKey === activity);
    if (module && isOpenedFromSkill()) add(skill, module.key);
    const modules = modulesOf(`lessons/${lesson}`);
    if (!modules.length) continue;
    const details = updateObjArray(now<LevelProgress>(level).lessonDetailRef, lessonDetail(lesson, modules, done));
    anew[level] = { key: levelKey, lessonDetailRef: details };
  }
  return Object.fromEntries(Object.entries(anew).filter(([path]) => !(path in changed)));
}
