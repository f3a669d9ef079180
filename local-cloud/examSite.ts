import type { Fields } from '../app/platform/cloud/types';
import { arrayUnion, documentRef } from '../app/platform/cloud/values';
import type { Engine } from './engine';
import { pageOf, plain } from './outsidePage';
import type { Page } from './viewer';

// Replaces the site on which students take school exams, with one page for each subject.

const questions = [
  ['1.', 'Read each question twice. · អានសំណួរនីមួយៗពីរដង។', ['I have · រួចហើយ', 'Not yet · មិនទាន់']],
  ['2.', 'How do you feel? · តើអ្នកមានអារម្មណ៍យ៉ាងណា?', ['Well prepared · ត្រៀមខ្លួនរួច', 'A little nervous · ភ័យបន្តិច']],
] as const;

/** The running exam of this account, if `path` is the page of that exam. */
function runningExam({ documents }: Engine, path: string, uid: string) {
  const [exam, schedule] = path.split('/');
  const marker = documents.get(`students/${uid}`)?.schoolExam as Fields | null | undefined;
  return marker?.examKey === exam && marker?.classworkKey === schedule ? { exam, schedule, marker } : null;
}

/** `token` tells which student it is. */
export function examPage(engine: Engine, path: string, token: string): Page {
  const running = runningExam(engine, path, token);
  if (!running) return pageOf(403, '<h1>This exam is not running. · ការប្រឡងនេះមិនដំណើរការទេ។</h1>');
  const name = engine.documents.get(`exam_categories/${running.exam}`)?.name;
  const asked = questions.map(
    ([number, question, answers]) => `<fieldset><b>${number}</b> ${question}
${answers.map((answer) => `<label><input type="radio" name="${number}"> ${answer}</label>`).join('')}</fieldset>`,
  );
  return pageOf(200, `<h1>${plain(name)}</h1><form method="post">${asked.join('')}<button>Finish</button></form>`);
}

/** Called when the student hands in: marks the subject as done and removes the marker of the running exam. */
export function finishExam(engine: Engine, path: string, token: string): Page {
  const running = runningExam(engine, path, token);
  if (!running) return examPage(engine, path, token);
  const { exam, schedule } = running;
  const done = { key: `${token}_${exam}_${schedule}`, studentKey: token, examKey: exam, scheduleKey: schedule };
  const fields = { schoolExam: null, subjectSchoolExamKeys: arrayUnion(schedule) };
  const writes = [
    { set: documentRef('school_exam_students', done.key), fields: done },
    { update: documentRef('students', token), fields },
  ];
  engine.edit(engine.documents.preview(writes, engine.now()));
  return pageOf(200, '<h1>Thank you! · អរគុណ!</h1>');
}
