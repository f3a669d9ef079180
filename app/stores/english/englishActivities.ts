import { pushObjArray } from '@/foundation/commonUtils';
import { getSound } from '@/services/fileCache';
import { exerciseRouteOf, recordingName } from '@/foundation/englishExercises';
import { quietly } from '@/foundation/log';
import type {
  ActivityItem,
  ActivityResult,
  ChosenExercise,
  ConversationLine,
  EnglishLesson,
  EnglishLevel,
  EnglishModule,
  Keyed,
  ResourceActivity,
  SendResult,
} from '@/foundation/records';
import { activityRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { schoolTime } from '@/foundation/schoolTime';
import { skillButton } from '@/foundation/tables/buttonTables';
import { alert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import { latest, loading, same } from '../base/actions';
import type { Own } from './results';
import { readDocument, retryWhenOnline } from '../base/reads';
import { known } from './englishCourse';
import { lessonsWith, resultRef, strayResult } from './resultPlaces';
import type { StudentStore } from '../student/StudentStore';

type Items = readonly ActivityItem[];

interface Kind {
  /** The field of an activity that holds its items. */
  readonly items: 'questions' | 'conversations' | 'words' | 'exercises';
  readonly spoken?: true;
}

const kinds: Readonly<Record<string, Kind>> = {
  sentence_completion: { items: 'questions' },
  // This is how the school stores it
  sentece_structure: { items: 'questions' },
  picture_description: { items: 'questions' },
  common_mistakes: { items: 'questions' },
  multiple_choice: { items: 'questions' },
  hangman: { items: 'questions' },
  conversation: { items: 'conversations', spoken: true },
  sentence_pronunciation: { items: 'words', spoken: true },
  tongue_twister: { items: 'words', spoken: true },
  word_pronunciation: { items: 'words', spoken: true },
  dictation: { items: 'words', spoken: true },
  key_vocabulary: { items: 'words', spoken: true },
  word_class: { items: 'words' },
  matching_exercise: { items: 'exercises' },
  rewording: { items: 'exercises' },
};

/** What the page of an exercise needs to open the same one again, for example by the browser's Forward. */
export const chosenExercise = (student: StudentStore): ChosenExercise => ({
  selectedActivityKey: student.selectedActivityKey,
  selectedActivityTypeKey: student.selectedActivityTypeKey,
  selectedSkillKey: student.selectedSkillKey,
  selectLesson: student.selectLesson,
});

export const isSkill = (key: string) => skillButton.some((skill) => skill.key === key);

/** The results of items without a key would replace each other, so their place is taken for it. */
export const withKey = <Item extends Keyed>(item: Item, place: number): Item =>
  item.key ? item : { ...item, key: `${place}` };

const soundsOf = (activity: ResourceActivity, items: Items) =>
  items.flatMap((item) =>
    item.soundDownloadURL ? [{ key: recordingName(activity, item), url: item.soundDownloadURL }] : [],
  );

export const englishActivities = {
  fetchSelectedModule(this: StudentStore, module: EnglishModule, navigation: Navigation) {
    const screen = exerciseRouteOf(module.activityTypeKey, module.skillKey);
    if (!screen) return;
    this.selectActivity({ ...module, key: module.defaultActivityKey });
    this.process = false;
    const params = { chosen: chosenExercise(this) };
    navigation.push('ACTIVITY_STACK', { screen: 'ACTIVITY', params: { screen, params } });
  },

  selectActivity(this: StudentStore, activity: Partial<EnglishModule>) {
    this.selectedActivityKey = activity.key ?? null;
    this.selectedActivityTypeKey = activity.activityTypeKey ?? null;
    this.selectedSkillKey = activity.skillKey ?? null;
  },

  /** When something else is chosen before the activity is read, the answer is dropped. */
  fetchSelectedActivity(this: StudentStore, activityKey: string, done: (items?: Items) => void) {
    return loading(this, 'loadingActivity', async (isLatest) => {
      const isChosen = same(
        () => this.uid,
        () => this.selectLesson?.key,
        () => this.selectedActivityKey,
      );
      const isCurrent = () => isLatest() && isChosen();
      this.studentConversation = this.conversation = [];
      this.activityCompleted = this.endLesson = false;
      this.selectedActivity = null;
      this.multiFetchBlob([]);
      const activity = await readDocument(documentIn(activityRef(), activityKey));
      if (!activity || !isCurrent()) return;
      const lesson = await this.fetchLessonOfResults(activityKey);
      if (!isCurrent()) return;
      this.selectedActivity = activity;
      this.selectedLesson = lesson;
      if (!this.selectLesson || !isSkill(this.selectLesson.key)) this.selectLesson = lesson;

      const kind = kinds[activity.activityTypeKey];
      const items = kind && (activity[kind.items] ?? []).map(withKey);
      if (items && kind?.spoken) this.multiFetchBlob(soundsOf(activity, items));
      if (activity.activityTypeKey === 'conversation' && items) {
        this.conversation = items as readonly ConversationLine[];
        this.studentConversation = this.conversation.slice(0, 1);
        done(items.slice(0, 1));
      } else done(items);
      quietly('recent activity', this.saveRecentActivity());
    });
  },

  /**
   * The lesson below which results are stored. For an activity that was opened from a skill, it is the first one that
   * has it. If none does, it is the student's current lesson, or the first one of the level.
   */
  async fetchLessonOfResults(this: StudentStore, activityKey: string): Promise<EnglishLesson | null> {
    const { selectLesson: chosen, account } = this;
    const level = known<EnglishLevel>(account.currentLevelRef);
    if (chosen && !isSkill(chosen.key)) {
      if (chosen.activityKey) return chosen;
      // Lessons from a list lack their activities.
      const lessons = collectionIn<EnglishLesson>(level, 'lessons');
      return { ...chosen, ...(account.currentLevelRef && (await readDocument(documentIn(lessons, chosen.key)))) };
    }
    const [first] = chosen && account.currentLevelRef ? await lessonsWith(this, activityKey) : [];
    if (first) return first;
    const current = account.currentLessonRef && (await readDocument(known<EnglishLesson>(account.currentLessonRef)));
    if (current || !account.currentLevelRef) return current ?? null;
    return (await readDocument(level))?.lessonRef?.[0] ?? null;
  },

  /** Downloads recordings before they are needed. One that fails is downloaded again when it is played. */
  multiFetchBlob(this: StudentStore, sounds: readonly { readonly key: string; readonly url: string }[]) {
    const isLatest = latest(this, 'sounds');
    this.totalDownload = sounds.length;
    this.completedDownload = 0;
    this.processFetchBlob = sounds.length > 0;
    for (const { key, url } of sounds) {
      const ended = () => {
        if (!isLatest()) return;
        this.completedDownload++;
        if (this.completedDownload === this.totalDownload) this.processFetchBlob = false;
      };
      getSound(url, key).then(ended, ended);
    }
  },

  /**
   * Stores the student's place in the course, so that they can go on there. It stays the same for activities that were
   * opened from a skill.
   */
  async saveRecentActivity(this: StudentStore) {
    const { selectedActivity: activity, selectLesson: lesson, account } = this;
    if (!activity || !lesson || isSkill(lesson.key)) return;
    const program = account.currentProgramRef?.$ref;
    const position = {
      currentActivityKey: activity.key,
      currentActivityRef: documentIn(activityRef(), activity.key),
      currentModuleKey: activity.activityTypeKey,
      currentModuleName: activity.activityTypeName,
      currentSkillKey: activity.skillKey,
      currentLessonKey: lesson.key,
      currentLessonRef: documentRef(program, 'levels', account.currentLevelKey, 'lessons', lesson.key),
      currentSubActivityKey: activity.hasSubActivity ? this.selectedSubActivityKey : null,
      startLearnAt: schoolTime(),
    };
    const isSame = same(
      () => this.uid,
      () => this.selectLesson,
    );
    await cloud.write({ update: documentIn(studentProfileRef(), account.key), fields: position });
    if (!isSame()) return;
    this.account = { ...this.account, ...position };
    // Lessons from a list lack their activities.
    await this.fetchLesson(lesson);
  },

  /**
   * All answers so far, with those that are still on this device. The next result replaces them all, so it has to
   * include them.
   */
  async fetchStudentActivity(this: StudentStore): Promise<Partial<ActivityResult>> {
    const { selectedActivity, selectLesson, stores } = this;
    if (!selectedActivity) return {};
    const ref = resultRef(this, selectedActivity.activityTypeKey, selectedActivity.key);
    const isSame = same(() => this.selectedActivity);
    const read = async () =>
      (await readDocument(ref)) ?? (isSkill(selectLesson?.key ?? '') ? strayResult(this, selectedActivity) : null);
    const stored = await retryWhenOnline(read, isSame);
    return stores.outbox.at('activityResult', ref.$ref).at(-1)?.what.result ?? stored ?? {};
  },

  /** Sends a result in place of one that is not sent yet, since each holds all answers so far. */
  submitGrade(this: StudentStore, result: ActivityResult, own?: Own): Promise<SendResult> {
    return loading(this, 'process', async () => {
      const { selectedActivity, stores } = this;
      if (!selectedActivity) {
        alert('Warning', 'Invalid activity!');
        return { sent: false, failedFiles: [] };
      }
      const ref = resultRef(this, selectedActivity.activityTypeKey, result.key);
      const former = stores.outbox.at('activityResult', ref.$ref);
      const unsent = former.flatMap(({ what }) => what.own?.answered ?? []);
      const what = { result, ref, own: own && { ...own, answered: [...unsent, ...own.answered] } };
      const sending = stores.outbox.send('activityResult', ref.$ref, { what });
      void stores.outbox.drop(former);
      return sending;
    });
  },

  nextActivity(this: StudentStore, navigation: Navigation) {
    const keys = this.selectLesson?.activityKey ?? [];
    const activities = this.selectLesson?.activityRef ?? [];
    const position = keys.indexOf(this.selectedActivity?.key ?? '');
    const next = activities[position + 1];
    this.endLesson = position === keys.length - 1;
    this.process = false;
    const route = exerciseRouteOf(next?.activityTypeKey, next?.skillKey);
    if (!next || !route) return;
    this.selectActivity(next);
    navigation.push(route, { chosen: chosenExercise(this) });
  },

  /** Shows the next line. */
  nextConversation(this: StudentStore, index: number) {
    const line = this.conversation[index + 1];
    if (!line) return;
    this.studentConversation = pushObjArray(this.studentConversation, line);
    if (index + 1 === this.conversation.length - 1) this.activityCompleted = true;
  },
};
