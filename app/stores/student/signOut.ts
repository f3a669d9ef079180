import { clearStudentStorage, getLoginType, removeLoginType, setLoginType } from '@/services/appStorage';
import { logFailure } from '@/foundation/log';
import { updateOnDisconnect } from '@/services/presence';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { lookUp, strings } from '@/foundation/translator';
import { alert, alertQueue } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { signOutSocial } from '@/platform/social';
import { forget } from '../actions';
import { forgetPerson } from '../forgetPerson';
import { StudentStore } from './StudentStore';

/** What the reset gives back; the rest is left to `clearStudentRecords`. */
const accountFields = [
  'loading',
  'loadingLesson',
  'loadingActivity',
  'loadingLevel',
  'loadingComment',
  'loadingSchedule',
  'loadingModules',
  'loadingDiscussion',
  'loadingPostDiscussion',
  'loadingClasswork',
  'loadingAssignment',
  'loadingChangePhoto',
  'loadingEnglishSchedule',
  'loadingConfirmCheckIn',
  'loadingGetAttendance',
  'loadingGroupWork',
  'process',
  'processFetchBlob',
  'progressSubmitAssignment',
  'isUploadingFiles',
  'totalDownload',
  'completedDownload',
  'user',
  'account',
  'uid',
  'displayName',
  'displayEmail',
  'photoUrl',
  'teacherAccount',
  'parentAccount',
  'config',
  'term',
  'programAcademic',
  'profileRef',
  'studentLevel',
  'instituionKey',
  'enrollmentKey',
  'englishTerm',
  'level',
  'lessons',
  'selectedActivity',
  'selectedActivityKey',
  'selectedActivityTypeKey',
  'selectedSubActivityKey',
  'selectedSkillKey',
  'selectedLesson',
  'selectLesson',
  'endLesson',
  'activityCompleted',
  'activityAssessment',
  'activitiesType',
  'lessonModules',
  'skillModules',
  'conversation',
  'studentConversation',
  'pictureWordsAnswers',
  'shuffleQuestions',
  'schedules',
  'englishSchedules',
  'selectedClass',
  'instructor',
  'selectedTopic',
  'data',
  'topicComments',
  'likeTopicData',
  'discussions',
  'comments',
  'exerciseAnswer',
  'exerciseScore',
  'classworkData',
  'groupWorkData',
  'studentAssignment',
  'studentGroupWork',
  'VideoConferenceLinkData',
  'peopleStudents',
  'selectedChatRoom',
  'chats',
  'chatRooms',
  'attendance',
  'studentCheckIn',
  'alreadyCheckIn',
];

const PAUSE = 5000;

/** Gives these fields their first values again. */
function startAnew(store: StudentStore, names: readonly string[]) {
  const fresh = Object.entries(new StudentStore(store.stores));
  Object.assign(store, Object.fromEntries(fresh.filter(([name]) => names.includes(name))));
}

export const signOuts = {
  async signOut(this: StudentStore, _navigation: unknown, done?: () => void) {
    const leave = () => void this.leaveAccount(done).catch((error) => logFailure('sign-out', error));
    const unsent = this.stores.outbox.acts.length ? await this.stores.outbox.finish() : '';
    alert(lookUp(SCHOOL.alert_school), unsent + strings('doYouWantToSignOut'), [
      { text: 'No', style: 'cancel' },
      { text: 'Yes', onPress: leave },
    ]);
  },

  async leaveAccount(this: StudentStore, done?: () => void) {
    if (this.process) return;
    const { uid } = this;
    this.unsubscribeAccount?.();
    this.loginType = null;
    this.uid = null;
    this.process = true;
    this.schedules = this.todaySchedules = [];
    try {
      await cloud.accounts.signOut();
    } catch (error) {
      this.process = false;
      throw error;
    }
    const forgotten = this.forgetEverybody();
    const { auth } = this.stores;
    // A change of the password that is still under way must not keep the next person from signing in.
    forget(auth);
    auth.process = false;
    auth.visit++;
    await forgotten;
    this.loginType = null;
    // The guest may be long in coming, or the app closed before. This device is no longer the person's all the same.
    await this.stores.messaging.forgetDevice();
    await this.becomeGuest();
    void updateOnDisconnect(uid);
    void this.SignOutGoogleAccount();
    done?.();
  },

  async signOutWithoutAlert(this: StudentStore, done?: () => void) {
    await this.stores.outbox.finish();
    if (!(await cloud.accounts.currentUser())) {
      this.process = false;
      return done?.();
    }
    this.process = true;
    const { uid } = this;
    void updateOnDisconnect(uid);
    await clearStudentStorage();
    try {
      await cloud.accounts.signOut();
    } catch (error) {
      this.process = false;
      return logFailure('sign-out', error);
    }
    this.unsubscribeAccount?.();
    this.schedules = this.todaySchedules = [];
    await this.forgetEverybody();
    await this.releaseDevice(uid);
    this.process = false;
    done?.();
  },

  /** Nothing of the account that left remains, in memory, on screen or on the device. */
  async forgetEverybody(this: StudentStore) {
    const reset = this.unSubscribeStudent();
    forgetPerson(this.stores);
    alertQueue.clear();
    await this.stores.outbox.dropAll();
    await reset;
    await clearStudentStorage();
  },

  /** Who was here may not have signed out, such as a student whose profile is gone. */
  async makeRoomFor(this: StudentStore, uid: string) {
    const former = this.uid;
    if (!former || former === uid) return;
    const loginType = await getLoginType();
    await this.forgetEverybody();
    await setLoginType(loginType);
    await this.releaseDevice(former);
  },

  async unSubscribeStudent(this: StudentStore) {
    startAnew(this, accountFields);
    this.unSubscribeProfile();
    this.unSubscribeStudentLevel();
    this.unSubscribeLessonModules();
    this.unSubscribeSkillsModules();
    this.stores.grammar.unSubscribeGrammarInUse();
    this.unSubscribeClassworkRef();
    this.unSubscribeVideoConferenceLinkRef();
    this.unSubscribeMaterial();
    this.unSubscribeGroupsWorkRef();
    this.enrollRef();
    this.unSubscribeGroupWorkRef();
    await removeLoginType();
  },

  /** Without a connection it goes on trying, until somebody has signed in. */
  becomeGuest(this: StudentStore): Promise<void> {
    const { auth, parent } = this.stores;
    const tryAgain = () => {
      // Whoever is signing in at this moment would be put out.
      if (auth.process || parent.loadingCreatingParent) setTimeout(tryAgain, PAUSE);
      else void this.becomeGuest();
    };
    const arrive = async () => {
      if (!(await cloud.accounts.currentUser())) await this.signInAnonymous();
    };
    this.guestArrival = arrive().catch((error) => {
      logFailure('guest', error);
      setTimeout(tryAgain, PAUSE);
    });
    return this.guestArrival;
  },

  /** Ends what the school's servers still hold for the person on this device. */
  async releaseDevice(this: StudentStore, uid: string | null) {
    void updateOnDisconnect(uid);
    await this.stores.messaging.forgetDevice();
    void this.SignOutGoogleAccount();
  },

  /** For a device that starts without the account that it was left with, or with one that never got so far. */
  async clearDevice(this: StudentStore) {
    await clearStudentStorage();
    await this.stores.messaging.forgetDevice();
  },

  async SignOutGoogleAccount() {
    await signOutSocial().catch((error) => logFailure('google', error));
  },
};
