import { makeAutoObservable } from 'mobx';
import { orderByAsc } from '@/foundation/commonUtils';
import type { SchoolGrade, SchoolLesson, SchoolSubject, SchoolTeacher, SchoolVideo } from '@/foundation/records';
import { gradeRef, lessonRef, subjectRef, teacherRef, videoRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { CONFIG } from '@/foundation/appConfig';
import type { Query } from '@/platform/cloud';
import { documentIn, increment } from '@/platform/cloud/values';
import { taskDownload } from '@/services/fileCache';
import { forget, loading, Watchers } from '../base/actions';
import { usePageStore } from '../pageStores';
import { pagesIn } from '../base/paging';
import { busyUntilKnown, readDocument, readList, type Watched, watchList } from '../base/reads';
import type { Stores } from '../registry';
import { tryToWrite } from '../base/tryToWrite';

const PAGE = 10;

type Keys = Partial<Pick<SchoolVideo, 'gradeKey' | 'subjectKey' | 'lessonKey'>>;
type Counter = 'total_views' | 'total_downloads' | 'total_do_exercises';

/** First values of the lists, for when another person signs in. */
const nothingRead = {
  sections: [],
  subjects: [],
  homeSubjects: [],
  lessons: [],
  homeVideos: [],
  videos: [],
  lastVisible: null,
} satisfies Partial<VideoStore>;

const feed = pagesIn((store: VideoStore): Query<SchoolVideo> => ({ ...store.videosWith({}), limit: PAGE }), {
  list: 'homeVideos',
  last: 'lastVisible',
  loading: 'homeVideoLoading',
  more: 'fetchMore',
  refreshing: 'refresh',
});

const subjectsOf = async (gradeKey: string | undefined) =>
  orderByAsc(await readList({ ...subjectRef(), where: [['gradeArrayKey', 'array-contains', gradeKey]] }), 'page_key');

/** The school's teaching videos. */
export class VideoStore {
  sections: readonly SchoolGrade[] = [];
  selectedSection: SchoolGrade | null = null;
  subjects: readonly SchoolSubject[] = [];
  /** The subjects of the grade that the video tab shows. */
  homeSubjects: readonly SchoolSubject[] = [];
  lessons: readonly SchoolLesson[] = [];
  /** The feed of the video tab, newest first. */
  homeVideos: readonly SchoolVideo[] = [];
  homeVideoLoading = true;
  fetchMore = false;
  refresh = false;
  /** The videos of the grade, subject or lesson that was chosen last. */
  videos: readonly SchoolVideo[] = [];
  lastVisible: SchoolVideo | null = null;
  /** Whether the lists were read with private videos. Null before the first read. */
  isReadForMember: boolean | null = null;

  readonly watchers = new Watchers();

  // No page reads these
  loadingSection = true;
  subjectListLoading = true;
  subjectLoading = true;
  loadingLesson = false;
  loadingVideo = false;
  loadingFetchingVideoExercise = true;

  constructor(readonly stores: Stores) {
    const plain = { stores: false, watchers: false, lastVisible: false, isReadForMember: false } as const;
    makeAutoObservable(this, plain, { autoBind: true, deep: false });
  }

  /** Only people with an account may see private videos. When this changes, pages read their lists again. */
  get isMember(): boolean {
    return !!this.stores.student.account.key;
  }

  /** Otherwise a guest would still see the lists of the student before. */
  beginAnewForOthers() {
    if (this.isReadForMember === this.isMember) return;
    this.isReadForMember = this.isMember;
    forget(this);
    this.watchers.releaseAll();
    Object.assign(this, nothingRead);
  }

  /** The videos with these keys, as far as the person may see them. */
  videosWith(keys: Keys): Query<SchoolVideo> {
    const where = Object.entries(keys).map(([field, key]) => [field, '==', key] as const);
    return { ...videoRef(), where: this.isMember ? where : [...where, ['privateVideo', '==', false]] };
  }

  // The video tab

  fetchHomeVideos() {
    this.beginAnewForOthers();
    return feed.load(this);
  }

  fetchRefreshHomeVideos() {
    return feed.refresh(this);
  }

  fetchHomeMoreVideo() {
    return feed.next(this);
  }

  fetchSubjectByGrade() {
    return loading(this, 'subjectLoading', async (isCurrent) => {
      const subjects = await subjectsOf(CONFIG.K12);
      if (isCurrent()) this.homeSubjects = subjects;
    });
  }

  // Grades, their subjects and lessons

  fetchSections() {
    return loading(this, 'loadingSection', async (isCurrent) => {
      const grades = await readList({ ...gradeRef(), orderBy: [['page_key']] });
      if (isCurrent()) this.sections = grades;
    });
  }

  selectSection(grade: SchoolGrade, navigation: Navigation) {
    this.selectedSection = grade;
    this.subjects = [];
    this.videos = [];
    navigation.navigate('VIDEO_LIST_CATEGORY');
  }

  fetchSubject() {
    this.subjects = [];
    return loading(this, 'subjectListLoading', async (isCurrent) => {
      const subjects = await subjectsOf(this.selectedSection?.key);
      if (isCurrent()) this.subjects = subjects;
    });
  }

  fetchLesson(subject: SchoolSubject) {
    this.lessons = [];
    return loading(this, 'loadingLesson', async (isCurrent) => {
      const lessons = await readList({
        ...lessonRef(),
        where: [
          ['subjectKey', '==', subject.key],
          ['gradeKey', '==', this.selectedSection?.key ?? CONFIG.K12],
        ],
        orderBy: [['page_key', 'desc']],
      });
      if (isCurrent()) this.lessons = lessons;
    });
  }

  // Watches the videos of the current choice, until the next choice.

  fetchVideoWithoutGradeAndSubject() {
    return this.keepVideos({ gradeKey: this.selectedSection?.key });
  }

  fetchVideoByGradeAndSubject(subject: SchoolSubject) {
    return this.keepVideos({ gradeKey: this.selectedSection?.key, subjectKey: subject.key });
  }

  fetchVideoByGradeAndSubjectLesson(subject: SchoolSubject, lesson: SchoolLesson) {
    return this.keepVideos({ gradeKey: this.selectedSection?.key, subjectKey: subject.key, lessonKey: lesson.key });
  }

  fetchVideoByGradeAndSubjectHome(subject: SchoolSubject) {
    return this.keepVideos({ gradeKey: CONFIG.K12, subjectKey: subject.key });
  }

  fetchVideoByGradeAndSubjectLessonHome(subject: SchoolSubject, lesson: SchoolLesson) {
    return this.keepVideos({ gradeKey: CONFIG.K12, subjectKey: subject.key, lessonKey: lesson.key });
  }

  keepVideos(keys: Keys): Watched {
    this.beginAnewForOthers();
    // Otherwise the former videos would be shown under the new title.
    this.videos = [];
    const query: Query<SchoolVideo> = { ...this.videosWith(keys), orderBy: [['page_key', 'desc']] };
    const watched = watchList(this.watchers, 'videos', query, (videos) => {
      this.videos = videos;
    });
    return busyUntilKnown(this, 'loadingVideo', watched);
  }

  // One video

  fetchTeacher(teacherKey: string): Promise<SchoolTeacher | null> {
    return readDocument(documentIn(teacherRef(), teacherKey));
  }
}

export const count = (video: SchoolVideo, counter: Counter) =>
  tryToWrite('video', { update: documentIn(videoRef(), video.key), fields: { [counter]: increment(1) } });

/**
 * Stores a video on the device, and counts the download when it is complete. A download that broke off goes on the next
 * time.
 */
export async function keepVideo(videoKey: string) {
  const video = await readDocument(documentIn(videoRef(), videoKey));
  const { downloadUrl, name } = video?.videoFile ?? {};
  if (video && downloadUrl && name && (await taskDownload(downloadUrl, name))) await count(video, 'total_downloads');
}

export const useVideoStore = () => usePageStore('video', VideoStore);
