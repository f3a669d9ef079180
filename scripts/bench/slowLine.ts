// How long people wait who open the app for the first time, on the line of a village.
import type { Browser, BrowserContext, Locator, Page } from '@playwright/test';
import { type Add, ask, type Fields, median, momentOf, noteMoment, openDevice, openPerson, STUDENT } from './device';

/** 400 kbit/s, and 400 ms until an answer begins. */
export const SLOW = { offline: false, latency: 400, downloadThroughput: 50_000, uploadThroughput: 50_000 };
const RUNS = 5;
const QUESTIONS = 120;
const WORK = 'long_exam';

/** The most kilobytes that may come until the list of classes shows. */
const MOST = 400;

async function openSlowly(context: BrowserContext) {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  let bytes = 0;
  session.on('Network.dataReceived', ({ encodedDataLength }) => (bytes += encodedDataLength));
  session.on('Network.webSocketFrameReceived', ({ response }) => (bytes += response.payloadData.length));
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', SLOW);
  return { page, kilobytes: () => bytes / 1024 };
}

async function singleText(browser: Browser, address: string): Promise<readonly number[]> {
  const context = await openDevice(browser);
  await context.addInitScript(noteMoment('Ready'));
  const { page } = await openSlowly(context);
  const moment = await momentOf(page, address);
  await context.close();
  return [moment];
}

/** Waits until this can be seen. Playwright's own `waitFor` looks only twice a second. */
async function seen(locator: Locator) {
  const last = performance.now() + 120_000;
  while (!(await locator.isVisible())) {
    if (performance.now() > last) throw new Error(`Never seen: ${locator}`);
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
  return locator;
}

const shows = (page: Page, text: string) => seen(page.getByText(text).filter({ visible: true }).first());

/** Presses each control as soon as it can be pressed. */
async function wayToClasswork(browser: Browser, address: string): Promise<readonly number[]> {
  const context = await openPerson(browser, address, 'STUDENT', STUDENT);
  const { page, kilobytes } = await openSlowly(context);
  const start = performance.now();
  const passed = () => performance.now() - start;
  await page.goto(address, { waitUntil: 'commit' });
  await (await seen(page.getByRole('tab', { name: 'Account', exact: true }))).click();
  const mathematics = await seen(page.getByRole('button', { name: 'គណិតវិទ្យា', exact: true }));
  const [list, size] = [passed(), kilobytes()];
  await mathematics.click();
  await shows(page, 'Attachments:');
  const opened = passed();
  await (await seen(page.getByRole('tab', { name: 'Classwork' }))).click();
  await shows(page, 'Homework: triangles');
  const classwork = passed();
  await context.close();
  return [list, opened, classwork, size];
}

/** The phone restarts in the middle of an exam. */
async function runningExam(browser: Browser, address: string): Promise<readonly number[]> {
  const profile = await ask<Fields>(address, `documents/students/${STUDENT}`);
  const classwork = { ...(await writeExam(address)), startDate: { $time: Date.now() } };
  await ask(address, 'documents', { [`students/${STUDENT}`]: { ...profile, classwork } });
  const context = await openPerson(browser, address, 'STUDENT', STUDENT);
  const { page } = await openSlowly(context);
  const start = performance.now();
  await page.goto(address, { waitUntil: 'commit' });
  await shows(page, 'Question 1 of the exam');
  const question = performance.now() - start;
  await context.close();
  await ask(address, 'documents', { [`students/${STUDENT}`]: profile });
  return [question];
}

/** Writes a student's copy of an exam, in four sections. Gives the mark of the student who takes it. */
export async function writeExam(address: string) {
  const copy = `school_works/${WORK}_${STUDENT}/schoolwork_exams`;
  const text = { mathType: { key: 1, text: 'Text' }, files: [], classworkKey: WORK, studentKey: STUDENT };
  const content = { key: 'content', name: 'A long exam', duration: 90, exams: [], examType: { key: 1 } };
  const documents: Record<string, Fields> = {
    [`${copy}/content`]: { ...content, schoolwork_exam_type: { key: 1 } },
  };
  for (let index = 0; index < QUESTIONS; index++) {
    const section = `section_${Math.floor((4 * index) / QUESTIONS)}`;
    documents[`${copy}/${section}`] ??= {
      ...text,
      ...{ key: section, page_key: index, question: 'Choose an answer.', questions: [], point: QUESTIONS / 4 },
      ...{ examType: { key: 1, name: 'Multiple Choice Question' }, schoolwork_exam_type: { key: 2 } },
    };
    const key = `question_${index}`;
    documents[`${copy}/${key}`] = {
      ...text,
      ...{ key, sectionKey: section, shuffleArray: index, point: 1, schoolwork_exam_type: { key: 3 } },
      question: `<p>Question ${index + 1} of the exam. ${'Read it with care before you choose an answer. '.repeat(10)}</p>`,
      answers: [1, 2, 3, 4].map((at) => ({ key: `${key}_${at}`, name: `Answer ${at}`, isCorrect: at === 1 })),
    };
  }
  await ask(address, 'documents', documents);
  return { classworkKey: WORK, duration: 5400, urlExam: 'app/exam' };
}

/** Cold starts, beside those of a page with a single text. They take turns, so that other work slows all alike. */
export async function measureSlowLine(browser: Browser, text: string, app: string, add: Add) {
  const runs: (readonly number[])[] = [];
  for (let run = 0; run < RUNS; run++) {
    runs.push([
      ...(await singleText(browser, text)),
      ...(await wayToClasswork(browser, app)),
      ...(await runningExam(browser, app)),
    ]);
  }
  const at = (place: number) => median(runs.map((run) => run[place] ?? NaN));
  const yardstick = at(0);
  const rows = [
    ['the list of classes', 1, 4],
    ['a class', 2, 5],
    ['its classwork', 3, 6],
    ['the first of 120 questions of a running exam', 5, 6],
  ] as const;
  for (const [what, place, most] of rows) {
    add(`on a slow line, ${what}, beside a page with a single text (times)`, at(place) / yardstick, most);
  }
  add('sent until the list of classes shows', at(4), MOST, ' KB');
}
