import { put, time, store } from './lib.mjs';
import { J, levels, year } from './people-data.mjs';

// ---- the exam that the school holds now, for grade 8
const exam = 'exam_mid_year', grade = { key: levels.grade8.key, name: levels.grade8.name, khName: levels.grade8.khName };
put('exams', `exam_categories/${exam}`, { key: exam, name: 'ប្រឡងឆមាស · Mid-year exam', exam_status: { key: 2, text: 'Active' }, campusDataKey: [J.key] });
const subjects = [
  ['math', 'Mathematics', 'គណិតវិទ្យា', 0, '12:00 AM', '11:59 PM', 45, 50],
  ['science', 'Science', 'វិទ្យាសាស្ត្រ', 1, '08:00 AM', '09:30 AM', 60, 50],
];
for (const [k, name_en, name_kh, day, fromHours, toHours, duration, maxScore] of subjects) {
  const subject = { key: `subject_${k}`, name_en, name_kh }, schedule = `${exam}_${k}`;
  put('exams', `${store}/subjects/${subject.key}`, subject);
  put('exams', `${store}/subject_score/score_8_${k}`, { key: `score_8_${k}`, subject, grade, duration, maxScore, academicYear: { key: year.key, name: year.name } });
  put('exams', `exam_categories/${exam}/subject_exam_schedule/${schedule}`, { key: schedule, subjectKey: subject.key, examCategoryKey: exam, exam_date: time(day, '00:00'), fromHours, toHours, days: { $weekday: [day] } });
}
