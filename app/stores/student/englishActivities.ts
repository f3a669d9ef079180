import { pushObjArray } from '@/foundation/commonUtils';
import { getSound } from '@/services/fileCache';
import { logFailure, quietly } from '@/foundation/log';
import type { ActivityItem, ActivityResult, EnglishModule } from '@/foundation/records';
import { activityRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { skillButton } from '@/foundation/tables/buttonTables';
import { alert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { documentIn, documentRef } from '@/platform/cloud/values';
import { latest, loading, same } from '../actions';
import { readDocument, whenKnown } from '../reads';
import { progressRef } from './englishCourse';
import type { StudentStore } from './StudentStore';

type Items = readonly ActivityItem[];

interface Kind {
  /** The list of an activity that holds its items. */
  readonly items: 'questions' | 'conversations' | 'words' | 'exercises';
  readonly spoken?: true;
}

const kinds: Readonly<Record<string, Kind>> = {
  sentence_completion: { items: 'questions' },
  // stored so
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

const soundsOf = (items: Items) => items.flatMap(({ key, soundDownloadURL: url }) => (url ? [{ key, url }] : []));

/** Each kind of exercise of each skill has a route of its own, such as `conversation_speaking`, inside this stack. */
const routeOf = ({ activityTypeKey, skillKey }: EnglishModule) => `${activityTypeKey}_${skillKey}` as 'ACTIVITY_STACK';

function resultRef({ uid, account, selectedLesson }: StudentStore, typeKey: string, activityKey: string) {
  const level = progressRef(uid, account.currentAdmissionKey, account.currentLevelKey).$ref;
  const path = [level, 'lessons', selectedLesson?.key, 'activity_types', typeKey, 'activities', activityKey];
  return documentRef<ActivityResult>(...path);
}

export const englishActivities = {
  fetchSelectedModule(this: StudentStore, module: EnglishModule, navigation: Navigation) {
    this.selectedActivityKey = module.defaultActivityKey ?? null;
    this.selectedActivityTypeKey = module.activityTypeKey ?? null;
    this.selectedSkillKey = module.skillKey ?? null;
    this.process = false;
    navigation.navigate(routeOf(module));
  },

  fetchSelectedActivity(this: StudentStore, activityKey: string, done: (items?: Items) => void) {
    return loading(this, 'loadingActivity', async (isCurrent) => {
      this.studentConversation = this.conversation = [];
      this.activityCompleted = this.endLesson = false;
      this.selectedActivity = null;
      this.multiFetchBlob([]);
      const activity = await readDocument(documentIn(activityRef(), activityKey));
      if (!activity || !isCurrent()) return;
      this.selectedActivity = activity;
      await this.settleLesson();
      if (!isCurrent()) return;

      const kind = kinds[activity.activityTypeKey];
      const items = kind && (activity[kind.items] ?? []);
      if (items && kind?.spoken) this.multiFetchBlob(soundsOf(items));
      if (activity.activityTypeKey === 'conversation' && items) {
        this.conversation = items;
        this.studentConversation = items.slice(0, 1);
        done(items.slice(0, 1));
      } else done(items);
      quietly('recent activity', this.saveRecentActivity());
    });
  },

  /** Results lie under the lesson that is being worked through: that must be known before the first answer. */
  async settleLesson(this: StudentStore) {
    if (this.selectLesson && !isSkill(this.selectLesson.key)) this.selectedLesson = this.selectLesson;
    else {
      const skill = this.selectLesson;
      const isSame = same(() => this.uid);
      await this.fetchLesson();
      if (skill && isSame()) this.selectLesson = skill;
    }
  },

  /** Fetches sounds ahead, so that they play at once. One that fails is fetched when it is played. */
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

  /** Remembers where the student is, so that they go on there. What is opened from a skill does not count. */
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
      startLearnAt: new Date(),
    };
    const isSame = same(
      () => this.uid,
      () => this.selectLesson,
    );
    await cloud.write({ update: documentIn(studentProfileRef(), account.key), fields: position });
    if (!isSame()) return;
    this.account = { ...this.account, ...position };
    // A lesson that was chosen from a list does not know its activities yet.
    await this.fetchLesson();
  },

  /** The next answer replaces the result, so it is waited for until it is known. */
  async fetchStudentActivity(this: StudentStore): Promise<Partial<ActivityResult>> {
    const { selectedActivity } = this;
    if (!selectedActivity) return {};
    const ref = resultRef(this, selectedActivity.activityTypeKey, selectedActivity.key);
    const isSame = same(() => this.selectedActivity);
    return (await whenKnown(() => readDocument(ref), isSame)) ?? {};
  },

  /** Each result holds all answers so far, so the latest may follow while one is still being written. */
  submitGrade(this: StudentStore, result: ActivityResult) {
    return loading(this, 'process', async () => {
      const { selectedActivity } = this;
      if (!selectedActivity) return alert('Warning', 'Invalid activity!');
      const ref = resultRef(this, selectedActivity.activityTypeKey, result.key);
      await cloud.write({ set: ref, fields: result });
    }).catch((error) => {
      logFailure('result', error);
      alert('Access Denied', `Try to check connection or internet and submit again! Error:${error}`);
    });
  },

  nextActivity(this: StudentStore, navigation: Navigation) {
    const keys = this.selectLesson?.activityKey ?? [];
    const activities = this.selectLesson?.activityRef ?? [];
    const position = keys.indexOf(this.selectedActivity?.key ?? '');
    const next = activities[position + 1];
    this.endLesson = position === keys.length - 1;
    this.process = false;
    if (!next) return;
    this.selectedActivityKey = next.key;
    this.selectedActivityTypeKey = next.activityTypeKey ?? null;
    this.selectedSkillKey = next.skillKey ?? null;
    navigation.navigate(routeOf(next));
  },

  /** Shows the line after this one. */
  nextConversation(this: StudentStore, index: number) {
    const line = this.conversation[index + 1];
    if (!line) return;
    this.studentConversation = pushObjArray(this.studentConversation, line);
    if (index + 1 === this.conversation.length - 1) this.activityCompleted = true;
  },
};

const isSkill = (key: string) => skillButton.some((skill) => skill.key === key);
