import { COLORS, IMAGES } from '../theme';

/** The menu in a student's classroom. `title` is Khmer, `img` an icon of Ionicons. */
export const PROFILE_DUMMY = [
  {
    key: 'program',
    title: 'កម្មវិធីសិក្សា',
    title_en: 'Switch Programs',
    img: 'school',
    colors: COLORS.KESTA_GRADIENT_6,
  },
  {
    key: 'attendance',
    title: 'ពិនិត្យវត្តមាន',
    title_en: 'Attendance',
    img: 'calendar',
    colors: COLORS.SCHOOL_FEE,
  },
  { key: 'grade', title: 'តារាងពិន្ទុ', title_en: 'Grades Sheet', img: 'albums', colors: COLORS.GREEN_LINE },
] as const;

/** The menu that parents have for a child. */
export const PROFILE_DUMMY_PARENT = [
  { key: 'invoice', title: 'វិក្កយបត្រ', title_en: 'Payments', img: IMAGES.PAYMENT_PIC },
  { key: 'attendance', title: 'វត្តមាន', title_en: 'Attendance', img: IMAGES.ATTENDANCE_PIC },
  { key: 'grade_by_transcript', title: 'តារាងពិន្ទុ', title_en: 'All Grades', img: IMAGES.GRADE },
  { key: 'grade', title: 'ពិន្ទុតាមឆមាស', title_en: 'Grades', img: IMAGES.GRADE_PIC },
  { key: 'program', title: 'កម្មវិធីសិក្សា', title_en: 'Programs', img: IMAGES.PROGRAM_PIC },
] as const;
