import { filled } from '@/foundation/commonUtils';
import type {
  ActivityProgress,
  AnyRef,
  EnglishLesson,
  EnglishModule,
  EnglishSkill,
  Keyed,
  LevelProgress,
  Maybe,
  Progress,
  StudiedModule,
} from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { cloud, type DocumentRef, type Release } from '@/platform/cloud';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import { loading, same } from '../base/actions';
import { busyUntilKnown, readDocument, type Watched, watchUntilKnown } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';

export const none: Progress = { totalCompleted: 0, totalCorrect: 0 };

/** Where a student's progress in a level is stored. */
export const progressRef = (student: Maybe<string>, admission: Maybe<string>, level: Maybe<string>) =>
  documentRef<LevelProgress>('students', student, 'admissions', admission, 'levels', level);

/** The level, lesson or skill that a student's profile points to. */
export const known = <Stored>(ref: Maybe<AnyRef>): DocumentRef<Stored> => ({ $ref: ref?.$ref ?? '' });

/** The modules of a lesson or skill, each with the student's progress. */
const withProgress = (
  modules: readonly EnglishModule[],
  done: Maybe<ActivityProgress>,
  field: 'key' | 'defaultActivityKey',
): readonly StudiedModule[] =>
  modules.map((module) => {
    const progress = filled(done?.activityDetailRef).find(({ key }) => key === module[field]);
    const { startDate = null, endDate = null, totalCompleted = null, totalCorrect = null } = progress ?? {};
    return { ...module, startDate, endDate, totalCompleted, totalCorrect };
  });

/** The lists of modules. `field` is the key of a module under which its progress is stored. */
const moduleLists = {
  lessons: { shown: 'lessonModules', field: 'defaultActivityKey', release: 'unSubscribeLessonModules' },
  skills: { shown: 'skillModules', field: 'key', release: 'unSubscribeSkillsModules' },
} as const;

export const englishCourse = {
  /** Reads the lesson that the student has reached. `former` stays selected if there is no record of it. */
  fetchLesson(this: StudentStore, former: EnglishLesson | null = null) {
    return loading(this, 'loadingLesson', async (isCurrent) => {
      const isSame = same(() => this.selectLesson);
      const found = await readDocument(known<EnglishLesson>(this.account.currentLessonRef));
      // Meanwhile the student may have chosen another one.
      if (isCurrent() && isSame()) this.selectedLesson = this.selectLesson = found ?? former;
    });
  },

  fetchSelectLesson(this: StudentStore, lesson: EnglishLesson, navigation: Navigation) {
    this.selectLesson = lesson;
    navigation.navigate('MODULE_BY_LESSON');
  },

  async fetchSelectSkill(this: StudentStore, skill: EnglishSkill, navigation: Navigation) {
    const { currentLevelRef: level } = this.account;
    const isSame = same(() => this.uid);
    const found = level && (await readDocument(documentIn(collectionIn<EnglishSkill>(level, 'skills'), skill.key)));
    if (!isSame()) return;
    this.selectLesson = { ...skill, ...found };
    navigation.navigate('LIST_ACTIVITIES_BY_SKILL');
  },

  /** Sets the lesson or skill whose exercises are opened next. */
  workThrough(this: StudentStore, unit: EnglishLesson | null) {
    this.selectLesson = unit;
  },

  /** Watches the modules of a lesson with the student's progress, until it is released. */
  fetchLessonsGrading(this: StudentStore, lesson: Maybe<Keyed>) {
    return this.joinModules('lessons', lesson);
  },

  /** Watches the modules of a skill, like `fetchLessonsGrading`. */
  fetchSkillGrading(this: StudentStore, skill: Maybe<Keyed>) {
    return this.joinModules('skills', skill);
  },

  joinModules(this: StudentStore, kind: keyof typeof moduleLists, unit: Maybe<Keyed>): Watched {
    const { currentLevelRef, key: student, currentAdmissionKey, currentLevelKey } = this.account;
    const list = moduleLists[kind];
    this[list.shown] = [];

    const watched = watchUntilKnown(this.watchers, `modules of ${kind}`, (tellKnown, fail) => {
      let isOpen = true;
      let release: Release = () => {};
      const join = async () => {
        const course = collectionIn<EnglishLesson>(known(currentLevelRef), kind);
        const modules = unit && currentLevelRef && (await readDocument(documentIn(course, unit.key)))?.moduleRef;
        if (!modules) return tellKnown();
        // The page was closed meanwhile, so nothing would end the watcher.
        if (!isOpen) return;
        const level = progressRef(student, currentAdmissionKey, currentLevelKey);
        const progress = documentIn(collectionIn<ActivityProgress>(level, kind), unit.key);
        release = cloud.watch(
          progress,
          ({ fields, fromCache }) => {
            if (fromCache && !fields) return;
            this[list.shown] = withProgress(modules, fields, list.field);
            tellKnown();
          },
          fail,
        );
      };
      join().catch(fail);
      return () => {
        isOpen = false;
        release();
      };
    });
    this[list.release] = watched.release;
    return busyUntilKnown(this, 'loadingModules', watched);
  },
};
