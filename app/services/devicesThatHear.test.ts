/*
 * Plays the same spoken attempts to SpeakingTry on simulated browsers and phones, and expects the
 * same verdict everywhere. Each group of tests loads the speech module of its device and puts its
 * listen behind the mocked platform module. The helper hold then presses the button, feeds
 * breaths, silences or a broken line to the simulated recogniser, lets go, and moves the fake
 * clock on until the verdict comes. The last test checks directly how alternatives are joined to
 * whole texts.
 */
import type { Listen } from '@/platform/speech';
import { wholeTexts } from '@/platform/speech/recognition';
import { type Browser, device, openIn, phone } from '@/platform/speech/testKit';
import { type Heard, SpeakingTry } from './SpeakingTry';
import { findSentence, findWord } from './spokenWords';

/**
 * Jest moves the mocks above the imports and lets their factories use only outer variables whose
 * names begin with mock. The arrow function looks this one up at each call, so every device can
 * put in its own listen.
 */
let mockListen: Listen;
jest.mock('@/platform/speech', () => ({ listen: (hearing: Parameters<Listen>[0]) => mockListen(hearing) }));
const mockPhone = phone;
jest.mock('expo', () => ({ requireOptionalNativeModule: () => mockPhone }));

/**
 * The browser is set up before the import, so code that runs while the module loads already meets
 * it.
 */
const inBrowser = (browser: Browser) => async () => {
  openIn(browser);
  return import('@/platform/speech/index.web');
};

/** What is said in one breath, with its alternatives, a long silence, or the line breaks. */
type Said = readonly string[] | 'silence' | 'no network';

const wide = 'the river is wide and calm';
const lorries = 'Red lorry, yellow lorry, red lorry, yellow lorry';
/**
 * Each entry of said is one breath with its alternatives, likeliest first. Breaths are judged
 * together, so the sentence may be spread over several of them or follow a wrong start, but a gap
 * in the middle stays wrong.
 */
const cases: readonly [how: string, text: string, said: readonly Said[], isRight: boolean][] = [
  ['in one breath', wide, [[wide]], true],
  ['with a pause', wide, [['the river is wide'], ['and calm']], true],
  ['with two pauses', wide, [['the river'], ['is wide'], ['and calm']], true],
  ['with four pauses', wide, [['the'], ['river'], ['is wide'], ['and'], ['calm']], true],
  ['without its middle', wide, [['the river'], ['and calm']], false],
  ['after a false start', wide, [['the liver'], ['the river is wide'], ['and calm']], true],
  [
    'as second alternatives',
    wide,
    [
      ['the liver', 'the river is wide'],
      ['and come', 'and calm'],
    ],
    true,
  ],
  ['with long silences', wide, [['the river'], 'silence', 'silence', ['is wide'], 'silence', ['and calm']], true],
  ['after much thought', wide, ['silence', 'silence', 'silence', [wide]], true],
  ['for the second time', 'river', [['river'], ['river']], true],
  ['whole', lorries, [['red lorry yellow lorry red lorry yellow lorry']], true],
  ['by half', lorries, [['red lorry yellow lorry']], false],
  ['in halves', lorries, [['red lorry yellow lorry'], ['red lorry yellow lorry']], true],
  ['with a word twice', 'It is very very wide', [['it is very very wide']], true],
  ['with that word once', 'It is very very wide', [['it is very wide']], false],
  ['and written in digits', 'twelve', [['12']], true],
  ['and written in digits', 'At seven o’clock we read ten books', [["at 7 o'clock"], ['we read 10 books']], true],
  ['with a longer number', 'ten books', [['10,000 books']], false],
];

describe.each<[string, () => Promise<{ listen: Listen }>]>([
  ['browsers on computers', inBrowser('browsers on computers')],
  ['Safari', inBrowser('Safari')],
  ['browsers on Android', inBrowser('browsers on Android')],
  ['browsers on Android that ask for desktop sites', inBrowser('browsers on Android that ask for desktop sites')],
  ['phones', () => import('@/platform/speech/index')],
])('%s', (_device, load) => {
  // The device object is shared by all tests, and a failure set by one would otherwise hit the
  // next. Loading happens before the clock is faked, so it still runs in real time.
  beforeEach(async () => {
    mockListen = (await load()).listen;
    Object.assign(device, { starts: 0, failure: undefined });
    jest.useFakeTimers();
  });
  afterEach(() => jest.useRealTimers());

  async function hold(text: string, said: readonly Said[], areFinal = true) {
    // A text without a space, such as “river” or “twelve”, is looked for as a word, any other as a
    // sentence.
    const find = text.includes(' ') ? findSentence : findWord;
    let verdict: Heard<unknown> | undefined;
    const attempt = new SpeakingTry({
      find: (alternatives) => find(text, alternatives),
      onVerdict: (heard) => (verdict = heard),
    });
    attempt.hold();
    await jest.advanceTimersByTimeAsync(1000);
    for (const [place, breath] of said.entries()) {
      // With areFinal false, a breath is final only if another breath follows directly. In “the
      // river”, silence, “is wide”, neither is final, so the verdict has to come from partial
      // results as well.
      const isFinal = areFinal || Array.isArray(said[place + 1]);
      if (breath === 'no network') device.recogniser!.end('network');
      else if (breath === 'silence') device.recogniser!.pause();
      else device.recogniser!.hear(breath, isFinal);
    }
    attempt.release();
    // This is exactly the time SpeakingTry goes on listening after release. If that became longer,
    // no verdict would be there yet and the tests would fail on undefined.
    await jest.advanceTimersByTimeAsync(1000);
    return verdict!;
  }

  test.each(cases)('judge what is said %s: “%s”', async (_how, text, said, isRight) => {
    for (const areFinal of [true, false]) {
      const { match, problem } = await hold(text, said, areFinal);
      expect([!!match, problem]).toEqual([isRight, undefined]);
    }
  });

  test('judge what was said before the line broke only if it is right', async () => {
    // The match makes SpeakingTry drop the problem. In the second half “the river” was heard too,
    // but without a match the problem stays, and so the try is not judged.
    expect(await hold(wide, [[wide], 'no network'])).toMatchObject({ isJudged: true, problem: undefined });
    const half = await hold(wide, [['the river'], 'no network']);
    expect(half).toMatchObject({ isJudged: false, match: undefined, problem: 'unavailable' });
  });

  // The number is how often the recogniser may be started in all: a network error ends the try at
  // once, anything else, even an end without an error, is tried once more.
  test.each([
    ['network', 1],
    ['aborted', 2],
    ['busy', 2],
    ['too-many-requests', 2],
    [undefined, 2],
  ])('give up if each start ends at once with “%s”', async (error, starts) => {
    for (const isStarted of [false, true]) {
      // Both rounds run within one test, so the count of starts has to be reset here and not only
      // in beforeEach.
      Object.assign(device, { starts: 0, failure: { error, isStarted } });
      expect(await hold(wide, [])).toMatchObject({ isJudged: false, problem: 'unavailable' });
      expect(device.starts).toBe(starts);
    }
  });
});

test('the likeliest whole text comes first, also after many words', () => {
  // Twenty breaths with five alternatives each: a1 to a5, then b1 to b5, up to t5.
  const words = Array.from('abcdefghijklmnopqrst', (letter) => [1, 2, 3, 4, 5].map((place) => letter + place));
  const texts = wholeTexts(words);
  expect(texts[0]).toBe(words.map(([likeliest]) => likeliest).join(' '));
  // That makes 280 texts. All combinations would be 5 to the power of 20, about 95 million
  // million, so their number has to stay bounded.
  expect(texts).toHaveLength(125 + 125 + 25 + 5);
});
