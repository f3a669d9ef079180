import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type * as Axe from 'axe-core';
import { MATHS, openClass, openClasswork } from './classroom';
import { button, expect, expectTab, openRoute, rememberAccount, type School, tab, test } from './school';

declare const axe: typeof Axe;

const SCANNER = readFileSync(require.resolve('axe-core/axe.min.js'), 'utf8');

/** What keeps some people from using the open page. One rule is left out, since the school's own colours break it. */
const faultsOf = (page: Page) =>
  page.evaluate(async () => {
    const { violations } = await axe.run({ rules: { 'color-contrast': { enabled: false } } });
    return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html.slice(0, 300)}`));
  });

/** A route. Parameters with a slash are the paths of stored documents. */
type Visit = string | readonly [route: string, params: Readonly<Record<string, string | boolean>>];

/** Opens each page and lists what is wrong there. */
async function scan(page: Page, school: School, visits: readonly Visit[]) {
  await page.evaluate(SCANNER);
  const found: Record<string, readonly string[]> = {};
  for (const visit of visits) {
    const [route, params = {}] = typeof visit === 'string' ? [visit] : visit;
    const read = async (value: string | boolean) =>
      String(value).includes('/') ? school.document(String(value)) : value;
    const entries = Object.entries(params).map(async ([name, value]) => [name, await read(value)] as const);
    await openRoute(page, route, Object.fromEntries(await Promise.all(entries)));
    await expect(page.locator('main:visible')).not.toBeEmpty();
    // Waits for what the page reads.
    await page.waitForTimeout(400);
    const faults = await faultsOf(page);
    if (!(await page.getByRole('heading').count())) faults.push('Nothing names the page.');
    if (faults.length) found[route] = faults;
  }
  return found;
}

const ofSchool = (path: string) => `stores/lrd_school/${path}`;
const ofYear = (path: string) => `academic_year/school_year_12/${path}`;
const post = ofYear('schedules/class_math_8a/discussion/post_00fl');

interface Person {
  who: string;
  uid?: string;
  type?: string;
  /** The way to what most of these pages belong to. */
  begin?: (page: Page) => Promise<void>;
  pages: readonly Visit[];
}

const people: readonly Person[] = [
  {
    who: 'a guest',
    pages: [
      ...'HOME_TAB CLASSROOM_TAB MORE_TAB NOTIFICATION EVENT PARTNER SEMESTER HOLIDAY CALENDER'.split(' '),
      ...'LIST_CAMPUS FEEDBACK CHOOSE_LOGIN PHONE_AUTH REGISTER_PARENT TESTING DICTIONARY'.split(' '),
      ['LIST_NEWS', { type: 'news' }],
      ['NEWS', { data: ofSchool('apps_news/news_football') }],
      ['NEWS_VIDEO', { data: ofSchool('apps_videos/video_balloon') }],
      ['VIEW_ANNOUNCEMENT', { data: ofSchool('apps_announcements/announcement_science_fair') }],
      ['VIEW_EVENT', { data: ofSchool('apps_events/event_library') }],
      ['VIEW_PARTNER', { data: ofSchool('apps_partners/partner_makers') }],
      ['VIEW_CAMPUS', { data: ofSchool('campus/campus_jasmine') }],
      ['EMAIL_ACCOUNT', { loginType: 'STUDENT', TEXT: 'Student ID', label: 'Student Account' }],
      ['SCHOOL_PROGRAM', { selectType: 'CAMPUS' }],
    ],
  },
  {
    who: 'a student',
    uid: 'student_1001',
    pages: [
      ...'HOME_TAB CLASSROOM_TAB MORE_TAB PROFILE CHANGE_PASSWORD TERM_LIST SCHEDULE PAYMENT_OPTION'.split(' '),
      ...'STUDENT_ATTENDANCE LIST_ATTENDANCE LIST_ATTENDANCE_BYMONTH ATTENDANCE_STUDENT GRADE CHECK_GRADE'.split(' '),
      ...'MONTHLY_GRADE_STUDENT GRADE_TRANSCRIPT ADMISSION_DETAIL BOOK_LIBRARY BOOK_CLUB SEARCH_BOOK'.split(' '),
      ...'VIDEO_CATEGORY SEARCH_VIDEO RECOMMEND_VIDEO DOWNLOAD_VIDEO_MANAGER GRAMMAR_IN_USE'.split(' '),
      ['STUDENT_INVOICE', { studentKey: 'student_1001' }],
      ['MODULE_BY_LESSON', { lesson: 'lesson_4' }],
      ['LIST_ACTIVITIES_BY_SKILL', { skill: 'grammar' }],
    ],
  },
  {
    who: 'a student in a class',
    uid: 'student_1001',
    async begin(page) {
      await openClass(page, MATHS);
      await tab(page, 'People').click();
      await button(page, 'Tep Makara').click();
      await button(page, 'Back').click();
    },
    pages: [
      ...'CLASS_TAB DISCUSSION_TAB CLASSWORK_TAB GROUP_WORK_TAB PEOPLE_TAB LIST_LESSON POST'.split(' '),
      ['POST_COMMENT', { post }],
      ['CHAT_ROOM', { isTeacher: false }],
      ['ASSIGNMENT_DETAIL', { data: ofYear('student_classwork/assigned_work_science_8a_02'), type: 'CLASSWORK' }],
      ['EXAM_HOMEWORK_DETAIL', { data: ofYear('student_classwork/assigned_work_science_8a_03'), type: 'CLASSWORK' }],
    ],
  },
  {
    who: 'a lecturer',
    uid: 'lecturer_t001',
    type: 'INSTRUCTOR',
    async begin(page) {
      await tab(page, 'Account').click();
      await page
        .getByRole('button', { name: /Mathematics/ })
        .first()
        .click();
    },
    // All but the one to select a course, which is empty.
    pages: [
      ...'LECTURER_CLASS LECTURE_DISCUSSION LECTURER_CLASSWORK_TAB GROUP_WORK_TAB PEOPLE TIME_CARD'.split(' '),
      ...'CONFERENCE LECTURER_LIST_LESSON LECTURER_POST UPDATE_PROFILE_LECTURER'.split(' '),
      ['ASSIGN_TASK', { type: 'lessons' }],
      ['ASSIGN_TASK', { type: 'zoom' }],
      ['LECTURER_POST_COMMENT', { post }],
    ],
  },
  {
    who: 'a parent',
    uid: 'parent_1',
    type: 'PARENT',
    pages: [
      ...'HOME_TAB CLASSROOM_TAB MORE_TAB ADD_CHILDREN SCAN_CHILDREN ASK_PERMISSION'.split(' '),
      ['LIST_PERMISSION', { child: 'students/student_1001' }],
    ],
  },
];

for (const { who, uid, type, begin, pages } of people) {
  test(`nothing keeps anybody from using the pages of ${who}`, async ({ context, page, school }) => {
    test.setTimeout(120_000);
    if (uid) await rememberAccount(context, school, uid, type);
    await page.goto('/');
    await tab(page, 'Home').waitFor();
    await begin?.(page);
    expect(await scan(page, school, pages)).toEqual({});
  });
}

/** Moves by the tab key to what a screen reader calls like this. On the way, the focus is always somewhere in sight. */
async function reach(page: Page, heard: RegExp, key: 'Tab' | 'Shift+Tab' = 'Tab') {
  for (let presses = 0; presses < 60; presses++) {
    await page.keyboard.press(key);
    const focused = page.locator(':focus');
    // After the last control come those of the browser.
    if (!(await focused.count())) continue;
    await expect(focused).toBeInViewport();
    if (heard.test(await focused.ariaSnapshot())) return focused;
  }
  throw new Error(`The tab key does not lead to ${heard}.`);
}

test('a student signs in, answers each kind of question and hands in by keys alone', async ({ page, school }) => {
  const { keyboard } = page;
  await page.goto('/');
  await tab(page, 'Home').waitFor();
  await (await reach(page, /tab "Home"/)).press('ArrowRight');
  await keyboard.press('Enter');
  await (await reach(page, /button "គណនីសិស្ស"/, 'Shift+Tab')).press('Enter');
  await expect(page.getByRole('textbox', { name: 'Student ID' })).toBeFocused();
  await keyboard.type('1001');
  await keyboard.press('Enter');
  await keyboard.type('classroom');
  await keyboard.press('Enter');
  await expect(page.getByText('Sovann Rithy').last()).toBeVisible();

  // Opened directly, since science is not taught every day.
  const data = await school.document(ofYear('student_classwork/assigned_work_science_8a_03'));
  await openRoute(page, 'EXAM_HOMEWORK_DETAIL', { data, type: 'CLASSWORK' });
  await expect(button(page, 'កិច្ចការផ្ទះ')).not.toHaveAttribute('aria-busy', 'true');
  await (await reach(page, /button "កិច្ចការផ្ទះ"/)).press('Enter');
  await (await reach(page, /button "Start"/)).press('Enter');
  await expect(page.getByRole('status').filter({ hasText: '1/9 Section' })).toBeVisible();
  await page.evaluate(SCANNER);

  /** What is wrong with each section. */
  const faults: string[] = [];
  async function next(section: number) {
    faults.push(...(await faultsOf(page)));
    if (!(await button(page, 'Next').and(page.locator(':focus')).count())) await reach(page, /button "Next"/);
    await keyboard.press('Enter');
    await expect(page.getByRole('status').filter({ hasText: `${section}/9 Section` })).toBeVisible();
    await expect(button(page, 'Next')).toBeFocused();
  }
  async function choose(place: RegExp, answer: RegExp) {
    await (await reach(page, place, 'Shift+Tab')).press('Enter');
    await (await reach(page, answer)).press('Enter');
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(page.locator(':focus')).toHaveAccessibleName(answer);
  }

  const unit = await reach(page, /checkbox "km over h"/);
  await unit.press('Space');
  await expect(unit).toBeChecked();
  await next(2);
  await (await reach(page, /radio "True"/, 'Shift+Tab')).press('ArrowDown');
  await page.getByRole('radio', { name: 'False' }).and(page.locator(':focus')).press('Space');
  await next(3);
  await choose(/After t equals 20 min .* Choose/, /1 over 2/);
  await next(4);
  await choose(/so v equals .* 3\. Choose/, /d over t/);
  await next(5);
  await choose(/Boat 4 .* Choose/, /17 and 1 over 6 h/);
  await next(6);
  await reach(page, /textbox ".*What does v equals 0 mean/, 'Shift+Tab');
  await keyboard.type('It stands still.');
  for (const section of [7, 8, 9]) await next(section);
  await (await reach(page, /button "Submit"/)).press('Enter');
  await (await reach(page, /button "OK"/)).press('Enter');
  await expect(page.getByText('Thank you for your efforts!')).toBeVisible();
  expect(faults).toEqual([]);
});

test('a lecturer hears which class is which, and which day was chosen', async ({ context, page, school }) => {
  await rememberAccount(context, school, 'lecturer_t001', 'INSTRUCTOR');
  await page.goto('/');
  await tab(page, 'Account').click();
  for (const [place, group] of [/^Class: 8A/, /^Class: 5B/].entries()) {
    await expect(button(page, 'Mathematics').nth(place)).toHaveAccessibleDescription(group);
  }
  await button(page, 'Mathematics').first().click();
  await expectTab(page, 'Lessons');
  await openRoute(page, 'ASSIGN_TASK', { type: 'group_classwork' });
  const due = page.getByRole('button', { name: /^Dateline/ });
  const chosen = page.getByRole('button', { pressed: true });
  await due.click();
  const days = page.getByRole('button', { name: /day, \d+ / });
  const other = (await days.nth(40).getAttribute('aria-label')) ?? '';
  await expect(chosen).not.toHaveAccessibleName(other);
  await days.nth(40).click();
  await due.click();
  await expect(chosen).toHaveAccessibleName(other);
});

test.describe('in a window that is enlarged four times', () => {
  test.use({ viewport: { width: 320, height: 256 } });

  test('a student answers an exam, looks up a word and goes on with a book', async ({ context, page, school }) => {
    await rememberAccount(context, school, 'student_1001');
    await page.goto('/');
    await tab(page, 'Home').waitFor();
    await openRoute(page, 'BOOK_CLUB');
    await expect(button(page, 'Continue Reading')).toBeInViewport({ ratio: 1 });

    await openRoute(page, 'DICTIONARY');
    await page.getByRole('textbox').fill('library');
    await page.getByRole('textbox').press('Enter');
    await expect(page.getByRole('heading', { name: 'Definition of library' })).toBeInViewport();

    await openClasswork(page, MATHS, /Chapter test/);
    await button(page, 'ប្រឡងដោយមានរយៈពេល').click();
    await button(page, 'Start').click();
    await page.getByRole('radio').last().click();
    await expect(page.getByRole('radio').last()).toBeChecked();
    await button(page, 'Next').click();
    await expect(page.getByText('2/4 Section')).toBeAttached();
  });

  test('a lecturer opens a class', async ({ context, page, school }) => {
    await rememberAccount(context, school, 'lecturer_t001', 'INSTRUCTOR');
    await page.goto('/');
    await tab(page, 'Account').click();
    await button(page, 'Mathematics').first().click();
    await button(page, 'Attendance').click();
    await expect(page.getByRole('heading', { name: 'Attendance' })).toBeInViewport();
  });
});
