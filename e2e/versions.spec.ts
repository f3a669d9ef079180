/*
 * Replaces the files of the app while its pages are open, and checks that the app starts anew when
 * it should, no more often than it should, and without losing what a student has begun. One build
 * serves for all versions: publish copies it under changed file names into the folder that the
 * worker's own school serves. A test marks the open page, publishes, and makes the page ask for a
 * script that is missing. The mark is gone once the page has loaded again, and that is how a new
 * start is recognised. Version 0 is put back before each test.
 */
import { copyFileSync, cpSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import type { Page } from '@playwright/test';
import { startSchool } from '../local-cloud/startSchool';
import { signIn } from './accounts';
import { attachPhoto, MATHS, openClass, openClasswork, openGroupWork, startHomework } from './classroom';
import { button, expect, expectTab, openRoute, rememberAccount, SCHOOL, tab, test as journey } from './school';

/**
 * The finished build must be there before these tests run. It is read from and never changed.
 */
const BUILT = 'dist-lrd_school';
/** The start page of a version that stays beside the new one. */
const FORMER = 'former.html';
/** The pages of the app that a worker's school serves. */
const pagesOf = (worker: number) => `test-results/pages-${worker}`;

/**
 * Publishes a version of the app. All of its files have names of their own, and those of the former version are gone
 * unless it stays beside the new one.
 */
function publish(version: number, { isBeside = false, worker = test.info().parallelIndex } = {}) {
  // The part of a name that changes with the content of its file.
  const named = (text: string) =>
    text.replace(/(?<=[-.])[0-9a-f]{8}(?=[.@])/g, (hash) => hash.slice(version) + hash.slice(0, version));
  // The hash is turned by as many characters as the version: for version 1, 0a1b2c3d becomes
  // a1b2c3d0, and for version 0 it stays as it is. The new folder is put together beside the one
  // being served.
  const [pages, next] = [pagesOf(worker), `${pagesOf(worker)}-next`];
  if (isBeside) {
    cpSync(pages, next, { recursive: true });
    // The old start page has to move aside first, as the new index.html is written to the same
    // place. The scripts of both versions do not collide, because their names differ.
    renameSync(join(next, 'index.html'), join(next, FORMER));
  }
  for (const entry of readdirSync(BUILT, { recursive: true, withFileTypes: true })) {
    const file = join(entry.parentPath, entry.name);
    // Compressed copies are left out: the names inside them cannot be replaced as text, so they
    // would still point to files of the unchanged build.
    if (!entry.isFile() || file.endsWith('.br')) continue;
    const place = join(next, named(relative(BUILT, file)));
    mkdirSync(dirname(place), { recursive: true });
    // Scripts and pages mention other files by name, so their text gets the same replacement as
    // the file names. Everything else is copied byte for byte.
    if (/\.(js|html)$/.test(file)) writeFileSync(place, named(readFileSync(file, 'utf8')));
    else copyFileSync(file, place);
  }
  // The old folder goes first, as a folder cannot be renamed onto one that still has files. With
  // force, the very first call passes although there is nothing to remove.
  rmSync(pages, { recursive: true, force: true });
  renameSync(next, pages);
}

/** These journeys have a school of their own, since they change the files of the app. */
const test = journey.extend<object, { home: string }>({
  home: [
    // eslint-disable-next-line no-empty-pattern -- Playwright wants to read here what is needed
    async ({}, provide, { parallelIndex: worker }) => {
      // The pages are published before the school starts. The worker is given here, so the
      // default, which asks the running test, is not needed.
      publish(0, { worker });
      const SCHOOL_DATA = `test-results/school-versions-${worker}`;
      // Data and pages are both the worker's own, so changing versions does not disturb the
      // schools of other tests.
      const own = await startSchool({ ...SCHOOL, SCHOOL_DATA, PAGES: pagesOf(worker) });
      await provide(own.address);
      await own.kill();
      rmSync(pagesOf(worker), { recursive: true });
    },
    { scope: 'worker' },
  ],
});
// The test before may have left version 1 behind.
test.beforeEach(() => publish(0));

/** Waits until the app has started anew by itself. */
const untilAnew = (page: Page) => expect.poll(() => page.evaluate(() => 'isFormer' in globalThis)).toBe(false);
/**
 * A property of the global object lasts as long as the loaded page. Without this mark untilAnew
 * would pass at once, because the property would be missing from the beginning.
 */
const markFormer = (page: Page) => page.evaluate(() => Object.assign(globalThis, { isFormer: true }));

/** The page needs a script that the school does not have, such as one of a former version. */
const miss = (page: Page) =>
  page.evaluate(() => {
    // The name has the form of a real script, but no such file is published, so loading it fails.
    const src = '/_expo/static/js/web/gone-00000000.js';
    document.head.append(Object.assign(document.createElement('script'), { src }));
  });

/** Publishes a new version. Then the open page needs a script that it has not loaded before. */
async function publishAndMiss(page: Page) {
  // The order matters: a page marked after the new start would look as if it had never started
  // anew.
  await markFormer(page);
  publish(1);
  await miss(page);
  await untilAnew(page);
}

test('in the middle of an exam a new version is published, and typed and picked answers and a photo are all there', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  await openClasswork(page, MATHS, /Chapter test/);
  await button(page, 'ប្រឡងដោយមានរយៈពេល').click();
  await button(page, 'Start').click();
  await page.getByRole('radio').filter({ hasText: 'About 2.6 m' }).click();
  // Used before and after the new version, since the app comes back into the exam but not
  // necessarily to this question.
  const openWritten = async () => {
    await button(page, 'Section').click();
    await page.getByRole('button', { name: /Show how you find/ }).click();
  };
  await openWritten();
  // The upload stalls.
  await context.route('**/files/**', () => {}, { times: 1 });
  // With its upload stalled, the photo exists on the device alone when the new version arrives.
  await attachPhoto(page, 'page.svg');
  await page.getByPlaceholder('Answer ...').first().fill('By similar triangles');
  await publishAndMiss(page);

  // No page is opened here: the exam has to be back by itself, with the picked answer still
  // picked.
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(1);
  await openWritten();
  await expect(page.getByPlaceholder('Answer ...').first()).toHaveValue('By similar triangles');
  await expect(button(page, 'Remove page.svg')).toBeVisible();
  await button(page, 'Submit').click();
  await button(page, 'OK').click();
  await expect(page.getByText('Thank you for your efforts!')).toBeVisible();
  const copy = await school.collection('school_works/assigned_work_math_8a_01_student_1001/schoolwork_exams');
  // flatMap joins picked options and written answers into one list and drops questions without an
  // answer. Other entries may be there too, but these two must be.
  expect(copy.flatMap(({ fields }) => fields.studentAnswer ?? [])).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ name: 'About 2.6 m' }),
      { answer: 'By similar triangles', answerFiles: [expect.objectContaining({ name: 'page.svg' })] },
    ]),
  );
});

test('a homework with a photo that is not handed in yet is as it was after a new version', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  const open = async () => {
    await openGroupWork(page);
    await page.getByRole('button', { name: /^Your Work/ }).click();
  };
  await open();
  await attachPhoto(page, 'plan.svg', 'Attach');
  await page.getByPlaceholder('Remark').fill('ready');
  await publishAndMiss(page);
  await open();
  await expect(page.getByPlaceholder('Remark')).toHaveValue('ready');
  await button(page, 'Submit').click();
  const copy = 'students/student_1001/student_work/class_math_8a/classwork/assigned_work_math_8a_05';
  // The list of files has to match in length as well, so a photo that was sent twice would fail.
  // Further fields of the document are ignored.
  const handedIn = { note: 'ready', attachFile: [{ name: 'plan.svg' }] };
  await expect.poll(() => school.document(copy)).toMatchObject(handedIn);
});

// Each case brings its own way to the page, which is walked once before the new version and once
// after it. Where no type is given, rememberAccount uses its default.
for (const { what, uid, type, open, field } of [
  {
    what: 'a message',
    uid: 'student_1001',
    async open(page: Page) {
      await openClass(page, MATHS);
      await page.getByRole('tab', { name: 'People' }).click();
      await button(page, 'Tep Makara').click();
    },
    field: 'Write message...',
  },
  {
    what: 'a request for leave',
    uid: 'parent_1',
    type: 'PARENT',
    async open(page: Page) {
      await page.goto('/');
      await tab(page, 'Account').click();
      await button(page, 'Permission').click();
      await page.getByText('Sovann Rachana').last().click();
      await button(page, 'Create Permission').click();
    },
    field: 'សរសេរមូលហេតុ',
  },
  {
    what: 'the form of an applicant',
    uid: 'student_1001',
    async open(page: Page) {
      await page.goto('/');
      // The app must have started before openRoute can lead it to another page.
      await tab(page, 'More').waitFor();
      await openRoute(page, 'TESTING');
    },
    field: '010 123456',
  },
]) {
  test(`${what} that is only begun is there after a new version`, async ({ context, page, school }) => {
    await rememberAccount(context, school, uid, type);
    await open(page);
    await page.getByPlaceholder(field).fill('123');
    await publishAndMiss(page);
    // The page is opened anew, so the text can come only from what the app has kept, not from a
    // field that was never closed.
    await open(page);
    await expect(page.getByPlaceholder(field)).toHaveValue('123');
  });
}

test('an essay that is being written goes on with the new version, and without a connection with the former one', async ({
  context,
  page,
}) => {
  await page.goto('/');
  await signIn(page, 'STUDENT', 'S37', '123456789');
  await button(page, 'Start Placement Test').click();
  await page.getByPlaceholder('Write your answer...').fill('My school is near the river.');
  await markFormer(page);
  publish(1);
  // The steps of publishAndMiss without its last one, because here the new start is not to be
  // awaited yet.
  await miss(page);
  // Gives the app a moment to notice the missing script before the line is cut.
  await page.waitForTimeout(500);
  await context.setOffline(true);
  // Long enough for a new start to show. Without a connection it could not fetch the new version,
  // so the essay has to stay on the screen.
  await page.waitForTimeout(5000);
  await expect(page.getByPlaceholder('Write your answer...')).toBeVisible();
  await context.setOffline(false);
  await untilAnew(page);
  await expect(page.getByPlaceholder('Write your answer...')).toHaveValue('My school is near the river.');
});

// Web servers differ in what they say about a missing file. The second kind answers with a page
// that looks like success, so the app cannot go by an error status alone.
for (const [answer, body] of [
  ['says that a file is gone', undefined],
  ['gives its start page in place of a file that is gone', '<!doctype html><title>School</title>'],
] as const) {
  test(`formulas come with the new version, also if the web server ${answer}`, async ({ context, page, school }) => {
    await rememberAccount(context, school, 'student_1001');
    const lost = /typesetter-/;
    // The code that draws formulas does not arrive, so the page has to show their source text
    // instead.
    await page.route(lost, (route) => route.abort());
    await page.goto('/');
    const data = await school.document('academic_year/school_year_12/student_classwork/assigned_work_science_8a_03');
    await expectTab(page, 'Home');
    await openRoute(page, 'EXAM_HOMEWORK_DETAIL', { data, type: 'CLASSWORK' });
    await startHomework(page);
    // Seeing the raw source proves that the formulas are really missing before the new version
    // comes.
    await expect(page.getByText('\\frac{km}{h}', { exact: true }).first()).toBeVisible();
    await markFormer(page);
    publish(1);
    await page.unroute(lost);
    // Given once: the first request for the code gets the start page, and later ones reach the
    // school again.
    if (body) await page.route(lost, (route) => route.fulfill({ contentType: 'text/html', body }), { times: 1 });
    // No other script is missed here. The lack of the code for formulas has to be reason enough
    // for a new start.
    await untilAnew(page);
    const formula = page.getByRole('checkbox', { name: 'km over h' }).locator('svg').first();
    await expect(formula).toBeVisible();

    // The school goes back to the former version. The browser remembers that the code for formulas was missing there.
    await markFormer(page);
    publish(0);
    await miss(page);
    await untilAnew(page);
    await expect(formula).toBeVisible();
  });
}

test.describe('the app does not start anew again and again', () => {
  for (const [when, isKept] of [
    ['a cache keeps the former start page', true],
    ['some servers still have the former version', false],
  ] as const) {
    test(`when ${when}`, async ({ page, home }) => {
      // Both versions are complete and can run, so the test can choose at every request which one
      // the page gets.
      publish(1, { isBeside: true });
      let isFormer = false;
      let starts = 0;
      await page.route(
        ({ pathname }) => pathname === '/',
        (route) => {
          // Tells a real load of the page from the app merely asking for the start page to learn
          // the version.
          const isStart = route.request().isNavigationRequest();
          if (isStart) starts++;
          // With a cache every start gives the former version. Otherwise the starts take turns:
          // former, latest, former.
          if (isStart) isFormer = isKept || !isFormer;
          // Whenever the app asks which version there is, it hears of the other one.
          const isFormerAsked = isStart ? isFormer : !isFormer;
          // The page keeps its address "/" and receives the content of the chosen file.
          return route.continue({ url: `${home}/${isFormerAsked ? FORMER : 'index.html'}` });
        },
      );
      await page.goto('/');
      // Four missing scripts would be four reasons to start anew, with time after each for it to
      // happen.
      for (let missed = 0; missed < 4; missed++) {
        await expectTab(page, 'Home');
        await miss(page);
        await page.waitForTimeout(4000);
      }
      // With a cache, the first start and one new start bring the same version, and the app leaves
      // it at that. With changing servers it goes from former to latest and to former again, and
      // then stops: 3 starts.
      expect(starts).toBe(isKept ? 2 : 3);
    });
  }

  test('when a script of the latest version is missing', async ({ page }) => {
    await page.goto('/');
    await expectTab(page, 'Home');
    await markFormer(page);
    await miss(page);
    await page.waitForTimeout(5000);
    // The mark is still there, so the page has not loaded again: no newer version exists that
    // could bring the script.
    expect(await page.evaluate(() => 'isFormer' in globalThis)).toBe(true);
  });
});

test('a start page that the browser has kept, and a script that it remembers as missing, are asked for anew', async ({
  page,
  request,
}) => {
  // Fetched before version 1 is published, as this start page cannot be had from the school
  // afterwards.
  const former = await (await request.get('/')).text();
  publish(1);
  // The first load gets the former page, whose scripts are gone by now. The app must ask for the
  // start page again, and this second request reaches the school.
  await page.route('/', (route) => route.fulfill({ contentType: 'text/html', body: former }), { times: 1 });
  await page.goto('/');
  await expectTab(page, 'Home');

  // Leaves the app, so that the next goto is a full start while the browser keeps what it has
  // remembered.
  await page.goto('about:blank');
  // The browser knows the scripts of this version as missing.
  publish(0);
  await page.goto('/');
  await expectTab(page, 'Home');
});
