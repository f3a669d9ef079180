import type { RouteName, Routes } from '@/foundation/routes';

type Needs = { [Name in RouteName as undefined extends Routes[Name] ? never : Name]: Routes[Name] };

const key = 'any';
const data = { key } as never;
const hear = () => {};

/** The least that each page must be told, by its type. */
export const leastParameters: Needs = {
  WEBVIEW_INSTITUTION: { link: 'https://school.example' },
  EMAIL_ACCOUNT: { loginType: 'STUDENT', TEXT: '', label: '' },
  CONFIRM_PASSWORD: {
    doc: { first_name: '', last_name: '', kh_first_name: '', kh_last_name: '', phone: '', campus: { key } },
  },
  ASSIGNMENT_DETAIL: { data, type: 'CLASSWORK' },
  EXAM_HOMEWORK_DETAIL: { data, type: 'CLASSWORK' },
  POST_COMMENT: { post: data },
  CHAT_ROOM: { isTeacher: false },
  ATTENDANCE: { students: [] },
  SELECT_POLICY: { selectedPolicy: hear },
  ASSIGN_TASK: { type: 'lessons' },
  SELECT_LESSON: { type: 'chapter', selectedChapterHandler: hear },
  SELECT_DUE_DATE: { selectDateHandler: hear },
  LECTURER_POST_COMMENT: { post: data },
  LECTURER_CHAT_ROOM: { isTeacher: false },
  VIEW_PDF_EXAM: { data: { downloadUrl: '' } },
  VIEW_BIG_IMAGE: { data: [] },
  ANDROID_VIDEOS_SCREEN: { uri: '' },
  LESSON_READING: { book: data },
  LESSON_READING_PDF: { book: data },
  LIST_EXERCISE: { DATA: [], MODULE_NAME: '', isExercise: false, onPress: hear },
  READ_BOOK_EPUB: { book: data },
  READ_BOOK_PDF: { book: data },
  SCHOOL_PROGRAM: { selectType: 'CAMPUS', onSelectedCampus: hear },
  LIST_PERMISSION: { child: { key } },
  ADMISSION_PROGRAM: { CHANGED_PROGRAM: hear },
  VIEW_GRADE_COMMENT: { grade: { key } },
  LIST_NEWS: { type: '' },
  NEWS: { data },
  NEWS_VIDEO: { data },
  VIEW_ANNOUNCEMENT: {},
  VIEW_EVENT: { data },
  VIEW_PARTNER: { data },
  VIEW_CAMPUS: { data },
};
