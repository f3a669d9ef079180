/*
 * Plays through what people do on a phone whose line to the school is cut or narrowed, and checks
 * that their work still gets there. Each test opens the page while the line is good, disturbs the
 * line, acts, and then asks `stored` until the school's own documents hold the result. The first
 * two tests are written out in full. The others are made from the table `ACTS`, whose entries say
 * who signs in, what is done without a line, what the phone shows meanwhile and what the school
 * has in the end.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Phone } from '../Phone';
import { beginEssay, beginWork, enter, handIn, openClass, restart } from '../people';
import { expect, test } from './kit';

const MATHS = 'គណិតវិទ្យា';
const HAND_IN_WAITS = 'Your work is handed in by itself as soon as there is a connection.';

/** The line may be back a while before the phone's library tries it again. */
const patience = { timeout: 60_000 };

test('a homework with a photo that is written without a line arrives by itself, though the app was closed', async ({
  start,
  line,
  stored,
}) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1001');
  await beginEssay(phone);
  // Cut only now, because signing in and opening the essay need the line.
  line.setOpen(false);
  await phone.write('Answer ...', 'The yard smells of rain.');
  // The line is still cut here, so the text that is seen after the restart can only come from the
  // phone itself.
  await restart(phone);
  await phone.sees('The yard smells of rain.');
  await phone.tap('Attach file');
  await phone.tap('Photos');
  await phone.sees(/\.jpg$/);
  await handIn(phone);
  await phone.sees(HAND_IN_WAITS);
  line.setOpen(true);
  const answers = () => stored('school_works/assigned_work_khmer_8a_01_student_1001/schoolwork_exams');
  // `stored` gives JSON on a single line, so `.*` can reach from the answer to the photo's name
  // within it.
  await expect.poll(answers, patience).toMatch(/The yard smells of rain.*\.jpg/);
  await expect.poll(() => phone.reads(), patience).toContain('Thank you for your efforts!');
});

test('a large file arrives on a slow line, though its parts take long', async ({ start, line, stored }) => {
  const phone = await start();
  const film = join(phone.disk, 'film.mp4');
  // At 16 kilobytes a second, 800,000 bytes take about 50 seconds on one connection, which is why
  // this test polls for longer than `patience`.
  writeFileSync(film, Buffer.alloc(800_000));
  phone.choices.file = film;
  await enter(phone, 'STUDENT', '1003');
  await beginEssay(phone);
  await phone.reach('Attach file');
  // Narrowed only once the page is ready, so that the file alone is slow and not the way to it.
  line.narrow(16);
  await phone.tap('Attach file');
  await phone.tap('Files');
  const answers = () => stored('school_works/assigned_work_khmer_8a_01_student_1003/schoolwork_exams');
  await expect.poll(answers, { timeout: 90_000 }).toMatch(/downloadUrl.*film\.mp4/);
});

interface Act {
  readonly by: Parameters<typeof enter>[1];
  readonly id: string;
  /**
   * Runs while the line is open and has to end on the page where the act takes place.
   */
  open(phone: Phone): Promise<unknown>;
  /** What is touched first on the page. */
  readonly first: string | RegExp;
  /**
   * Runs while the line is cut, so it may only touch what the page already shows.
   */
  send(phone: Phone): Promise<unknown>;
  /**
   * What the phone must show before the line comes back, as proof that the act is waiting and did
   * not slip through.
   */
  readonly waits: string;
  /** What the school has of it then, and where. */
  readonly arrived: readonly [what: RegExp, collection: string];
}

/**
 * The keys become the beginnings of the test titles. The entries use different people, so each
 * looks for its result under an id of its own.
 */
const ACTS: Record<string, Act> = {
  'an exam': {
    by: 'STUDENT',
    id: '1002',
    open: (phone) => beginWork(phone, MATHS, /Chapter test/, 'ប្រឡងដោយមានរយៈពេល'),
    first: /About 1.8 m/,
    async send(phone) {
      await phone.tap(/About 1.8 m/);
      await phone.tap('Section');
      await phone.tap(/Show how you find/);
      await handIn(phone);
    },
    waits: HAND_IN_WAITS,
    arrived: [
      /"studentAnswer":\[{[^}]*About 1.8 m/,
      'school_works/assigned_work_math_8a_01_student_1002/schoolwork_exams',
    ],
  },
  'a check-in': {
    by: 'STUDENT',
    id: '1005',
    open: (phone) => openClass(phone, MATHS),
    first: 'Check',
    send: (phone) => phone.tap('Check'),
    waits: 'not sent yet',
    arrived: [
      /student_1005/,
      'academic_year/school_year_12/schedules/class_math_8a/attendance/attendance_math_8a_now/students',
    ],
  },
  'a message': {
    by: 'STUDENT',
    id: '1006',
    async open(phone) {
      await openClass(phone, MATHS);
      await phone.tap('People');
      await phone.tap('Heng Visal');
    },
    first: 'Write message...',
    async send(phone) {
      await phone.write('Write message...', 'Football at four?');
      await phone.tap('Send');
    },
    waits: 'not sent yet',
    arrived: [/Football at four/, 'students/student_1003/chat_rooms/student_1006/chats'],
  },
  'a request for leave': {
    by: 'PARENT',
    id: '012000101',
    async open(phone) {
      await phone.tap('Permission');
      await phone.tap(/Rachana/);
      await phone.tap('Create Permission');
    },
    first: 'សរសេរមូលហេតុ',
    async send(phone) {
      // Set before the two day fields are tapped. Months count from 0 in `Date.UTC`, so the 0 is
      // January.
      phone.choices.date = Date.UTC(2027, 0, 11);
      await phone.write('សរសេរមូលហេតុ', 'A cousin marries.');
      await phone.tap('ចាប់ពីថ្ងៃ');
      await phone.tap('រហូតដល់ថ្ងៃ');
      await phone.tap('បញ្ជូនពាក្យស្នើរសុំ');
    },
    waits: 'The request goes out by itself',
    arrived: [/A cousin marries/, 'students/student_1009/permissions'],
  },
};

for (const [name, act] of Object.entries(ACTS)) {
  test(`${name} that is sent without a line arrives by itself`, async ({ start, line, stored }) => {
    const phone = await start();
    await enter(phone, act.by, act.id);
    await act.open(phone);
    // Waits for the page to be there, since what has not come by now cannot come once the line is
    // cut.
    await phone.reach(act.first);
    line.setOpen(false);
    await act.send(phone);
    await phone.sees(act.waits);
    line.setOpen(true);
    const [what, where] = act.arrived;
    await expect.poll(() => stored(where), patience).toMatch(what);
  });
}
