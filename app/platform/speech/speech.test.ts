/*
 * Plays scripted speech to the browser and the phone implementation of `listen` and checks which
 * texts they offer. Two fake recognisers stand in for the device's own. Each `start` counts in
 * `starts` and puts its controls into `recogniser`, through which a test sends pieces, errors and
 * ends. So `listen` has to have started before a test can use them. The cases run on both devices,
 * with pieces that become final and with pieces that may not.
 */
import type { Listen } from './types';

/** A piece of speech with its alternatives, or a silence after which the recogniser ends by itself. */
type Report = readonly string[] | 'end';

interface Recogniser {
  fail(error: string): void;
  report(piece: readonly string[], isFinal: boolean): void;
  end(): void;
}
let recogniser: Recogniser | undefined;
let starts = 0;

type Result = readonly { transcript: string }[] & { readonly isFinal: boolean };

/** Keeps to the standard: each event has all results so far, of which only the last can change. */
class BrowserRecogniser extends EventTarget {
  private results: readonly Result[] = [];
  start() {
    starts++;
    this.results = [];
    recogniser = {
      report: this.report,
      fail: (error) => this.dispatchEvent(Object.assign(new Event('error'), { error })),
      end: () => this.dispatchEvent(new Event('end')),
    };
    this.dispatchEvent(new Event('start'));
  }
  abort() {}
  private readonly report = (piece: readonly string[], isFinal: boolean) => {
    // A piece that was not final gives way to the next one, while final ones stay. After a final
    // "the river", an unfinished "and" and then "and calm", the results are "the river" and " and
    // calm", and `resultIndex` is 1.
    const former = this.results.filter((result) => result.isFinal);
    const result = piece.map((text) => ({ transcript: former.length ? ` ${text}` : text }));
    this.results = [...former, Object.assign(result, { isFinal })];
    this.dispatchEvent(Object.assign(new Event('result'), { results: this.results, resultIndex: former.length }));
  };
}

/** Each event has one piece. Further ones begin with a blank, as on an iPhone. */
const mockPhone = {
  listeners: new Map<string, (event?: object) => void>(),
  addListener(name: string, hear: (event?: object) => void) {
    mockPhone.listeners.set(name, hear);
    return { remove: () => mockPhone.listeners.delete(name) };
  },
  requestPermissionsAsync: async () => ({ granted: true }),
  isRecognitionAvailable: () => true,
  start() {
    starts++;
    let blank = '';
    recogniser = {
      report(piece, isFinal) {
        const results = piece.map((text) => ({ transcript: blank + text }));
        // Set only after the piece is built, so the first one after each start has no blank.
        if (isFinal) blank = ' ';
        mockPhone.listeners.get('result')?.({ results, isFinal });
      },
      fail: (error) => mockPhone.listeners.get('error')?.({ error }),
      end: () => mockPhone.listeners.get('end')?.(),
    };
  },
  abort() {},
};
// Jest lifts this call above the imports, and its factory may only use outer names that begin with
// `mock`.
jest.mock('expo', () => ({ requireOptionalNativeModule: () => mockPhone }));
Object.assign(globalThis, { webkitSpeechRecognition: BrowserRecogniser });

const wide = 'the river is wide and calm';
/**
 * With `isHeard` false, the text must not be offered: "the river" and "and calm" must not bring
 * back the missing "is wide". After a false start, the whole text has to appear without its first
 * piece.
 */
const cases: readonly [how: string, text: string, reports: readonly Report[], isHeard: boolean][] = [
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
  ['with long silences', wide, [['the river'], 'end', 'end', ['is wide'], 'end', ['and calm']], true],
  ['for the second time', 'river', [['river'], ['river']], true],
];

describe.each<[string, () => Promise<{ listen: Listen }>]>([
  ['browsers', () => import('./index.web')],
  ['phones', () => import('./index')],
])('%s', (_device, load) => {
  async function hear(reports: readonly Report[], areFinal: boolean) {
    const { listen } = await load();
    let heard: readonly string[] = [];
    recogniser = undefined;
    starts = 0;
    const close = listen({ onStart() {}, onHeard: (texts) => (heard = texts), onProblem() {} });
    // Lets waiting promises settle, such as the phone's question for permission. Before that,
    // `recogniser` may still be undefined.
    await new Promise(setImmediate);
    for (const [place, report] of reports.entries()) {
      // With `areFinal` false, a piece is final only if another piece follows it directly. In "the
      // river", "end", "is wide", neither is.
      if (report === 'end') recogniser!.end();
      else recogniser!.report(report, areFinal || (place < reports.length - 1 && reports[place + 1] !== 'end'));
    }
    // Each silence must lead to a new start at once, as nothing is awaited here: three silences
    // make four starts.
    expect(starts).toBe(1 + reports.filter((report) => report === 'end').length);
    close();
    return heard;
  }

  test.each(cases)('hear a text that is said %s', async (_how, text, reports, isHeard) => {
    expect((await hear(reports, true)).includes(text)).toBe(isHeard);
    // The last piece, and those before a silence, may never become final.
    expect((await hear(reports, false)).includes(text)).toBe(isHeard);
  });

  test.each([
    ['no-speech', 2, []],
    ['network', 1, ['unavailable']],
  ])('start again after "%s" only if it makes sense', async (error, count, told) => {
    // Silence is no problem to tell of, so listening starts a second time. Without a network it
    // stays at one start, and the problem is told once.
    const { listen } = await load();
    const problems: string[] = [];
    starts = 0;
    const close = listen({ onStart() {}, onHeard() {}, onProblem: (problem) => problems.push(problem) });
    await new Promise(setImmediate);
    recogniser!.fail(error);
    recogniser!.end();
    expect([starts, problems]).toEqual([count, told]);
    close();
  });

  test('begin with the likeliest whole text, also after many words', async () => {
    const words = Array.from('abcdefghijklmnopqrst', (letter) => [1, 2, 3, 4, 5].map((place) => letter + place));
    const texts = await hear(words, true);
    expect(texts[0]).toBe(words.map(([likeliest]) => likeliest).join(' '));
    // Twenty pieces with five alternatives each could be joined in 5^20 ways, so the number of
    // texts has to stay bounded: 280 here.
    expect(texts).toHaveLength(125 + 125 + 25 + 5);
  });
});
