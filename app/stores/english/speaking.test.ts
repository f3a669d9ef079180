/*
 * Plays the spoken and heard exercises from opening to stored result, with sound and speech
 * recognition replaced by versions in memory. A test ends each recording itself with `stop` and a
 * reason, and `say` supplies what the recognizer understood. The verdict is then read from the
 * visit, and the score from the student's document in the cloud. The list of sounds is shared by
 * the tests and emptied before each one, so counts of recordings start at 1.
 */
import type { ActivityItem, ActivityResult, ResourceActivity } from '@/foundation/records';
import { shownAlerts } from '@/platform/alerts/memory';
import { documentRef } from '@/platform/cloud/memory';
import { files } from '@/platform/files';
import { sounds } from '@/platform/sound/memory';
import { say } from '@/platform/speech/say';
import { findSentence } from '@/services/spokenWords';
import { openApp, put, read, until } from '../testKit';
import { Conversation } from './Conversation';
import { ExerciseVisit, type MakePages } from './ExerciseVisit';
import { HeardWords } from './HeardWords';
import { SpeakingPractice } from './SpeakingPractice';

const level = 'resource_programs/path/levels/explorer';
const profile = {
  currentAdmissionKey: 'a1',
  currentLevelKey: 'explorer',
  currentProgramRef: documentRef('resource_programs', 'path'),
  currentLevelRef: documentRef(level),
};
/**
 * The second activity gives one test another exercise to switch to.
 */
const lesson = { key: 'one', activityKey: ['said', 'next'], activityRef: [{ key: 'said' }, { key: 'next' }] };
/**
 * Three words make one right answer worth 100 / 3 of the total score.
 */
const words = ['river', 'story', 'window'].map((word) => ({
  key: word,
  word,
  soundDownloadURL: `https://x.test/${word}`,
}));
const line = (key: string, script: string, forStudent = false) => ({ key, script, forStudent, soundDownloadURL: key });

beforeAll(() => put({ [`${level}/lessons/one`]: lesson }));
// Addresses that contain "gone" fail like a file that no longer exists; others resolve at once to
// a local address.
beforeEach(() => {
  sounds.length = 0;
  jest.spyOn(files, 'download').mockImplementation(async (address) => {
    if (address.includes('gone')) throw new Error('404');
    return `file:///${address}`;
  });
});

/**
 * A page for each item, or a single page for the whole exercise, as a conversation needs it.
 */
const asStored: MakePages<ActivityItem> = (items) => items;
const whole: MakePages<ActivityItem> = (_items, { key }) => [{ key }];

/** Opens an exercise as a student does. */
async function open(name: string, activity: Partial<ResourceActivity>, makePages = asStored, waitsAtEnd = false) {
  // Results are stored below the name, so each test takes its own student and finds no answers
  // from another test.
  const student = openApp({ ...profile, key: name });
  const { activityTypeKey = '' } = activity;
  await put({
    [`students/${name}`]: { ...profile, key: name },
    'resource_activities/said': { key: 'said', skillKey: 'speaking', ...activity },
  });
  // Sets what choosing a lesson and an activity would have set. It has to happen before the visit
  // opens.
  Object.assign(student, { selectLesson: lesson, selectedActivityKey: 'said' });
  const visit = new ExerciseVisit<ActivityItem>(student, makePages, waitsAtEnd);
  await visit.open();
  // Spells out the path that `resultRef` builds, so a result stored elsewhere reads as null here.
  const path = `students/${name}/admissions/a1/levels/explorer/lessons/one/activity_types/${activityTypeKey}/activities/said`;
  return { student, visit, stored: async () => (await read(path)) as unknown as ActivityResult | null };
}

/** Waits for the latest recording to play. */
async function playing(count: number) {
  // `count` includes the recordings that were already stopped since the test began.
  await until(() => sounds.length === count && sounds.at(-1)!.playing);
  return sounds.at(-1)!;
}

type Speaker = Pick<SpeakingPractice, 'hold' | 'sound'>;
/**
 * Words arrive while the button is held, and letting go ends the try. Without alternatives, the
 * try ends with nothing understood.
 */
async function speak({ hold, sound }: Speaker, ...alternatives: string[]) {
  hold();
  if (alternatives.length) say(alternatives);
  sound.release();
  await until(() => !sound.isBusy);
}

test('a sentence is heard first, and the latest try decides its score', async () => {
  const { visit, stored } = await open('dara', { activityTypeKey: 'sentence_pronunciation', words });
  const practice = new SpeakingPractice(visit, { find: findSentence, playsFirst: true });
  practice.begin();
  // Holding the button while the recording plays starts no try: the state stays "playing".
  practice.hold();
  expect(practice.sound.state).toBe('playing');
  (await playing(1)).stop('ended');

  // A try in which nothing was understood gives no verdict, stores nothing and does not open the
  // way to the next page.
  await speak(practice);
  expect([visit.isCorrect, visit.isNext, await stored()]).toEqual([null, false, null]);
  // One fitting alternative is enough. One right word of three gives 100 / 3.
  await speak(practice, 'the river', 'river');
  await until(async () => (await stored())?.totalCorrect === 100 / 3);
  expect(visit.isCorrect).toBe(true);
  // A later try replaces the earlier one even when it is worse, so the total falls back to 0.
  await speak(practice, 'liver');
  await until(async () => (await stored())?.totalCorrect === 0);
  const [record] = (await stored())!.subActivityRef!;
  expect(record).toMatchObject({ words: 'river', remainingScore: 100, score: 0, correct: false, results: ['liver'] });
  // A wrong verdict does not keep the student from going on.
  expect([visit.isCorrect, visit.isNext]).toEqual([false, true]);
});

test('a recording that is gone locks nothing, and one that the browser held back is as if nobody had asked', async () => {
  const gone = [{ ...words[0]!, key: 'gone', soundDownloadURL: 'https://x.test/gone' }, words[1]!];
  const { visit } = await open('bopha', { activityTypeKey: 'sentence_pronunciation', words: gone });
  const practice = new SpeakingPractice(visit, { find: findSentence, playsFirst: true });
  practice.begin();
  // The first recording can't be loaded, so it never appears in `sounds`. The practice must become
  // free again all the same.
  await until(() => !practice.sound.isBusy);
  expect(shownAlerts.at(-1)).toMatchObject({ title: 'Access Denied', text: 'File not found.' });

  const alerts = shownAlerts.length;
  visit.show(1);
  practice.begin();
  // A refused start is not a missing file: `playItem` reports it as not heard and shows no alert,
  // so the number of alerts stays the same.
  (await playing(1)).stop('refused');
  expect([practice.sound.isBusy, shownAlerts.length]).toEqual([false, alerts]);
});

test('the last tongue twister leads on after one more press, or once it was heard', async () => {
  const { visit } = await open('vanna', { activityTypeKey: 'tongue_twister', words }, asStored, true);
  const practice = new SpeakingPractice(visit, { find: findSentence, playsFirst: false });
  // Goes straight to the last of the three pages, where the visit waits instead of completing.
  visit.show(2);
  practice.begin();
  // With `playsFirst` off, nothing plays until the student asks for it.
  expect([sounds.length, practice.sound.isBusy, visit.completed]).toEqual([0, false, false]);
  practice.play();
  (await playing(1)).stop('ended');
  expect(visit.completed).toBe(true);
});

test('another exercise ends a try without a verdict, and silences this one', async () => {
  const { student, visit, stored } = await open('mony', { activityTypeKey: 'sentence_pronunciation', words });
  const practice = new SpeakingPractice(visit, { find: findSentence, playsFirst: true });
  practice.hold();
  say(['river']);
  // Covering the page during a try drops it, although "river" would have been right. The last
  // check confirms that nothing was stored.
  practice.sound.cover();
  expect(practice.sound.isBusy).toBe(false);
  practice.play();
  const sound = await playing(1);
  // A recording goes on while the page is covered, as long as the same exercise is selected. Only
  // after the key changes does covering stop it.
  practice.sound.cover();
  expect(sound.playing).toBe(true);
  student.selectedActivityKey = 'next';
  practice.sound.cover();
  expect([sound.playing, await stored()]).toEqual([false, null]);
});

test('a conversation goes on line by line, and is done at its end whatever the verdicts', async () => {
  const conversations = [
    line('1', 'Hello!'),
    line('2', 'Good morning.', true),
    line('3', 'Bye!'),
    line('4', 'See you.', true),
  ];
  const { visit, stored } = await open('sokha', { activityTypeKey: 'conversation', conversations }, whole);
  const talk = new Conversation(visit);
  const shown = () => talk.lines.map(({ key }) => key).join('');
  talk.begin();
  (await playing(1)).stop('ended');
  expect(shown()).toBe('12');
  await speak(talk, 'good evening');
  // A wrong line is judged but does not lead on by itself; `goOn` passes it.
  expect([talk.currentExercise['2']?.correct, shown()]).toEqual([false, '12']);
  talk.goOn(1);
  (await playing(2)).stop('ended');
  expect(shown()).toBe('1234');

  // Playing an earlier line again does not show a new one.
  talk.play(talk.lines[0]!, 0);
  (await playing(3)).stop('ended');
  expect([shown(), visit.isNext, await stored()]).toEqual(['1234', false, null]);
  await speak(talk, 'see you tomorrow');
  await until(async () => !!(await stored()));
  expect(await stored()).toMatchObject({ totalCompleted: 100, totalCorrect: 100, subActivityRef: null });
  expect(visit.isNext).toBe(true);
});

test('a conversation without recordings can be read', async () => {
  // Hides the imported `read` inside this test. `stored` was made outside it and still reads from
  // the cloud.
  const read = (...args: Parameters<typeof line>) => ({ ...line(...args), soundDownloadURL: undefined });
  const conversations = [read('1', 'Hello!'), read('2', 'Sit down.'), read('3', 'Thank you.', true), read('4', 'Bye!')];
  const { visit, stored } = await open('thida', { activityTypeKey: 'conversation', conversations }, whole);
  const talk = new Conversation(visit);
  const alerts = shownAlerts.length;
  talk.begin();
  expect(talk.lines).toHaveLength(3);
  await speak(talk, 'thank you');
  await until(async () => !!(await stored()));
  expect([talk.lines.length, visit.isNext, shownAlerts.length]).toEqual([4, true, alerts]);
});

test('a new word counts when it was heard to its end, also after its page was left', async () => {
  const { visit, stored } = await open('kanika', { activityTypeKey: 'key_vocabulary', words }, asStored, true);
  const heard = new HeardWords(visit);
  heard.begin();
  const first = await playing(1);
  visit.show(1);
  heard.begin();
  const second = await playing(2);
  first.stop('ended');
  await until(async () => !!(await stored()));
  // The first word is stored although its page was left, but its end must not mark the second page
  // as done or its recording as stopped.
  expect([heard.playing, visit.isNext]).toEqual([true, false]);
  // A recording that breaks off counts as heard, unlike a missing or refused one, so "story" is
  // stored as well.
  second.stop('failed');
  expect([heard.playing, visit.isNext, visit.completed]).toEqual([false, true, false]);
  await until(async () => (await stored())?.subActivityKey?.length === 2);
  // Two of three words give 200 / 3. For words that were only heard, just the keys are stored.
  expect(await stored()).toMatchObject({
    subActivityKey: ['river', 'story'],
    subActivityRef: null,
    totalCorrect: 200 / 3,
  });
  // Opening the exercise again continues at the last stored word, "story", which is on page 1
  // counted from 0.
  expect((await open('kanika', { activityTypeKey: 'key_vocabulary', words })).visit).toMatchObject({ page: 1 });
});
