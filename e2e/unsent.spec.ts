/*
 * Follows what a student writes or attaches while it cannot be sent, or before it is sent at all:
 * homework, chat messages and photographed pages. The usual path is to fill something in, cut the
 * connection, close the page and open another one in the same browser context, which keeps the
 * storage of the device. The outcome is then read from the school's documents, mostly by polling,
 * since the app sends in the background. Exact lists are compared, so that a thing that is lost
 * and a thing that is sent twice both fail.
 */
import type { Page } from '@playwright/test';
import {
  attach,
  attachPhoto,
  ENGLISH,
  MATHS,
  openClass,
  openClasswork,
  openGroupWork,
  startHomework,
} from './classroom';
import { anotherDevice, button, expect, rememberAccount, type School, tab, test } from './school';

const WORK = 'assigned_work_math_8a_05';
/**
 * Group work is stored as a copy under each student, so a test can ask for the copy of one member
 * and of another.
 */
const copyOf = (student: string) => `students/${student}/student_work/class_math_8a/classwork/${WORK}`;
/**
 * Matched by its beginning, because the button's text also carries the state, such as "not sent
 * yet" or "Submitted".
 */
const panel = (page: Page) => page.getByRole('button', { name: /^Your Work/ });

async function openWork(page: Page) {
  await openGroupWork(page);
  await panel(page).click();
}

async function openChat(page: Page) {
  await openClass(page, MATHS);
  await page.getByRole('tab', { name: 'People' }).click();
  await page.getByRole('button', { name: 'Tep Makara' }).click();
}

/** Hands in a homework without a connection, and closes the app. */
async function handInWithoutLine(page: Page, school: School) {
  await openWork(page);
  await attach(page, 'plan.pdf');
  await page.getByPlaceholder('Remark').fill('ready');
  await school.faults({ offline: true });
  await button(page, 'Submit').click();
  // The page may close only when the app has said that the work is waiting. Closed earlier, it
  // might not have put the work aside yet.
  await expect(panel(page)).toContainText('not sent yet');
  await page.close();
}

/**
 * Puts the remark and the file names into one flat list, such as ['ready', 'plan.pdf']. A copy
 * without files gives the remark alone.
 */
const handedIn = async (school: School, student: string) => {
  const { attachFile, note } = await school.document(copyOf(student));
  return [note, ...((attachFile ?? []) as { name: string }[]).map(({ name }) => name)];
};

test('homework that was handed in without a line goes out at the next start, for the whole group', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  await handInWithoutLine(page, school);
  // The line comes back while no page of the app is open, so the work can only go out through the
  // next start.
  await school.faults({ offline: false });
  const later = await context.newPage();
  await later.goto('/');
  await expect.poll(() => handedIn(school, 'student_1001')).toEqual(['ready', 'plan.pdf']);
  // Read without polling: as soon as one member's copy has the work, the other's must have it too.
  expect(await handedIn(school, 'student_1002')).toEqual(['ready', 'plan.pdf']);
});

test('homework that the school refuses after a restart is back on its page', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'student_1001');
  await handInWithoutLine(page, school);
  // Now the school can be reached but turns writes down, which is a refusal and not a missing
  // line. The app has to tell the student instead of waiting on.
  await school.faults({ offline: false, failWrites: 9 });
  const later = await context.newPage();
  await later.goto('/');
  await expect(later.getByRole('dialog')).toContainText('Your work could not be submitted');
  // Writes work again before the dialog is closed, so that the second Submit below can succeed.
  await school.faults({ failWrites: 0 });
  await button(later, 'OK').click();
  await openWork(later);
  await expect(later.getByRole('alert')).toContainText('Your work could not be submitted');
  await expect(later.getByPlaceholder('Remark')).toHaveValue('ready');
  await expect(button(later, 'plan.pdf')).toBeVisible();
  // Handed in again without filling in anything, which shows that the remark and the file really
  // came back and are not just displayed.
  await button(later, 'Submit').click();
  await expect.poll(() => handedIn(school, 'student_1001')).toEqual(['ready', 'plan.pdf']);
});

test('a message that waits is named at the sign-out, and goes out once, with two tabs open', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  // A second tab of the same context shares the storage with the first, so both know of the
  // waiting message and either could send it.
  const other = await context.newPage();
  await other.goto('/');
  await openChat(page);
  await school.faults({ offline: true });
  await page.getByPlaceholder('Write message...').fill('Football at four?');
  await page.keyboard.press('Enter');
  // The message must be waiting before the other tab is asked to sign out, or there would be
  // nothing to name.
  await expect(page.getByText('not sent yet')).toBeVisible();

  await tab(other, 'More').click();
  await button(other, 'Log out').click();
  await expect(other.getByRole('dialog')).toContainText('Football at four?');
  // "No" calls the sign-out off, and the message has to survive that.
  await button(other, 'No').click();
  await expect(page.getByText('Football at four?')).toBeVisible();

  await school.faults({ offline: false });
  await expect(page.getByText('not sent yet')).toHaveCount(0);
  await expect(page.getByText('Football at four?')).toBeVisible();
  const room = 'students/student_1007/chat_rooms/student_1001/chats';
  // The whole room is compared. If each tab had sent the message, it would be in the list twice.
  expect((await school.collection(room)).map(({ fields }) => fields.chatText)).toEqual(['Football at four?']);
});

test('two of a group hand in one after the other, and nothing of either is lost', async ({
  browser,
  context,
  page: rithy,
  school,
}) => {
  const device = await anotherDevice(browser);
  const sreymom = await device.newPage();
  await rememberAccount(context, school, 'student_1001');
  await rememberAccount(device, school, 'student_1002');
  await openWork(rithy);
  // Both pages are open before either hands in, so the second student starts from a state without
  // the first one's file and remark.
  await openWork(sreymom);
  await attach(rithy, 'map.pdf');
  await rithy.getByPlaceholder('Remark').fill('12 metres');
  await button(rithy, 'Submit').click();
  await expect(panel(rithy)).toContainText('Submitted');
  // She adds a file and types no remark. Her empty field must not wipe out the remark that is
  // already stored.
  await attach(sreymom, 'picture.pdf');
  await button(sreymom, 'Submit').click();
  // The panel folds up when the work has gone through, so it is opened again to see what it holds
  // now.
  await expect(panel(sreymom)).toHaveAttribute('aria-expanded', 'false');
  await panel(sreymom).click();
  await expect(button(sreymom, 'map.pdf')).toBeVisible();
  await expect(sreymom.getByPlaceholder('Remark')).toHaveValue('12 metres');
  for (const student of ['student_1001', 'student_1002']) {
    expect(await handedIn(school, student)).toEqual(['12 metres', 'map.pdf', 'picture.pdf']);
  }
  await device.close();
});

test('a group hands in although one of them has left the class', async ({ context, page, school }) => {
  const path = 'academic_year/school_year_12/schedules/class_math_8a';
  // Takes the list of members out of the document and writes it back without one of them, leaving
  // the other fields as they were.
  const { enrollmentStudentKey, ...rest } = await school.document(path);
  const others = (enrollmentStudentKey as string[]).filter((key) => key !== 'student_1002');
  await school.put({ [path]: { ...rest, enrollmentStudentKey: others } });
  await rememberAccount(context, school, 'student_1001');
  await openWork(page);
  await attach(page, 'map.pdf');
  await button(page, 'Submit').click();
  await expect(panel(page)).toContainText('Submitted');
  expect(await handedIn(school, 'student_1001')).toContain('map.pdf');
  // The copy of the one who left must stay untouched, while the hand-in still succeeds for the
  // rest.
  expect(await handedIn(school, 'student_1002')).not.toContain('map.pdf');
});

test('what is only begun is there after Back and after a restart, and is named at the sign-out', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  await openWork(page);
  await attach(page, 'plan.pdf');
  await page.getByPlaceholder('Remark').fill('half of it');
  // Leaves the homework without handing it in, so two unfinished things of different kinds now
  // exist side by side.
  await openChat(page);
  await page.getByPlaceholder('Write message...').fill('Are you coming');
  await button(page, 'Back').click();
  await page.getByRole('button', { name: 'Tep Makara' }).click();
  await expect(page.getByPlaceholder('Write message...')).toHaveValue('Are you coming');
  await page.close();

  const later = await context.newPage();
  await openWork(later);
  await expect(later.getByPlaceholder('Remark')).toHaveValue('half of it');
  await expect(button(later, 'plan.pdf')).toBeVisible();
  await later.goto('/');
  await tab(later, 'More').click();
  await button(later, 'Log out').click();
  await expect(later.getByRole('dialog')).toContainText('Message: Are you coming');
  await expect(later.getByRole('dialog')).toContainText(/Homework: .*How tall is our school/);
  await button(later, 'No').click();

  await openWork(later);
  await button(later, 'Submit').click();
  // Handing in the homework must leave the begun message alone, which is checked right after this.
  await expect.poll(() => handedIn(school, 'student_1001')).toEqual(['half of it', 'plan.pdf']);
  await openChat(later);
  await expect(later.getByPlaceholder('Write message...')).toHaveValue('Are you coming');
  await later.getByPlaceholder('Write message...').press('Enter');
  await expect(later.getByPlaceholder('Write message...')).toHaveValue('');
  // After a reload the sign-out can go only by what is stored, so a leftover of either draft would
  // show up in the dialog.
  await later.reload();
  await tab(later, 'More').click();
  await button(later, 'Log out').click();
  await expect(later.getByRole('dialog')).not.toContainText('not sent yet');
});

test('pages that were photographed without a line are in the answer at the next start, once each', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  await openClasswork(page, ENGLISH, /pen friend/);
  await startHomework(page);
  await button(page, 'Next').click();
  // The first upload stalls half-way.
  await context.route('**/files/**', () => {}, { times: 1 });
  await attachPhoto(page, 'page-1.svg');
  // The first photo was begun with a line and hangs, and the next two meet no line at all. Both
  // ways of being unsent have to end in the same answer.
  await school.faults({ offline: true });
  for (const name of ['page-2.svg', 'page-3.svg']) await attachPhoto(page, name);
  await expect(page.getByRole('alert')).toContainText('stay on this device');
  await page.getByPlaceholder('Answer ...').fill('See my notebook.');
  await page.close();

  await school.faults({ offline: false });
  const later = await context.newPage();
  await later.goto('/');
  const copy = 'school_works/assigned_work_english_8a_01_student_1001/schoolwork_exams';
  const written = async () => {
    const answers = (await school.collection(copy)).map(({ fields }) => fields.studentAnswer as Written | undefined);
    // Picks the answer that has files. As long as there is none, the result is [undefined] and the
    // poll goes on.
    const [answer] = answers.filter((given) => given?.answerFiles);
    return [answer?.answer, ...(answer?.answerFiles ?? []).map(({ name }) => name)];
  };
  // The names are compared in the order in which the photos were taken. The stalled one must not
  // come twice or move to the end.
  await expect.poll(written).toEqual(['See my notebook.', 'page-1.svg', 'page-2.svg', 'page-3.svg']);
  // The new start has led back into the homework by itself, since nothing here opens it again.
  await button(later, 'Next').click();
  await expect(button(later, 'Remove page-3.svg')).toBeVisible();
  await expect(later.getByRole('alert')).toHaveCount(0);
});

/**
 * The part of a stored answer that is read here. Both fields are optional, as an answer may lack
 * text or files.
 */
interface Written {
  readonly answer?: string;
  readonly answerFiles?: readonly { readonly name: string }[];
}
