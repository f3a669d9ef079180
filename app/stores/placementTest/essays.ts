import APP_CONSTANTS, { CONFIG } from '@/foundation/appConfig';
import type { AttachedFile, WorkFile } from '@/foundation/records';
import { writingAnswerRef } from '@/foundation/refs/testingRefs';
import { lastSegment } from '@/foundation/storedNames';
import { loading } from '../base/actions';
import { giveAnswer } from '../exam/givenAnswers';
import { layAnswer } from '../exam/layAnswer';
import { isPicked, uploadWork } from '../exam/uploadWork';
import type { Draft, Essay, EssayChange, TakenSet, TestRunStore } from './TestRunStore';
import { storedIn } from './unsent';

const isStored = (file: WorkFile): file is AttachedFile => !isPicked(file);

/**
 * Gives paths such as `/TERM20200403/aB3x/essay/exam_files/page.jpg`. If a name is taken, the file's key is put in
 * front of it.
 */
function pathsIn(folder: string, files: readonly WorkFile[]) {
  const taken = new Set(files.filter(isStored).map(({ filename }) => filename));
  return (name: string, key: string) => {
    const plain = `${folder}/${lastSegment(name)}`;
    const path = taken.has(plain) ? `${folder}/${key}${lastSegment(name)}` : plain;
    taken.add(path);
    return path;
  };
}

const essayIn = (set: TakenSet): Draft => ({
  text: set.studentAnswer?.text ?? '',
  files: set.studentAnswer?.file ?? [],
});

const isSame = (files: readonly WorkFile[], others: readonly WorkFile[]) =>
  files.length === others.length && files.every((file, index) => file === others[index]);

export const essays = {
  /** The essay of a set as it is shown on the page: the latest one, from any device, with what was changed here since. */
  essayOf(this: TestRunStore, set: TakenSet): Draft {
    // The caller's own set may be older.
    const { text, files } = essayIn(this.setOf(set.key) ?? set);
    const change = this.drafts.get(set.key);
    if (!change) return { text, files };
    const essay = layAnswer({ text, file: files }, change, true) as Required<EssayChange['now']>;
    return { text: essay.text ?? '', files: essay.file };
  },

  setOf(this: TestRunStore, key: string): TakenSet | undefined {
    return this.tests.find((set) => set.key === key);
  },

  keepEssay(this: TestRunStore, set: TakenSet, change: Partial<Draft>) {
    const now = { ...this.essayOf(set), ...change };
    const before = essayIn(this.setOf(set.key) ?? set);
    const draft = { now: { text: now.text, file: now.files }, before: [{ text: before.text, file: before.files }] };
    this.drafts = new Map([...this.drafts, [set.key, draft]]);
  },

  /** Changes an essay. The text is sent after a pause in typing, the files only when the essay is sent. */
  writeEssay(this: TestRunStore, set: TakenSet, change: Partial<Draft>) {
    this.keepEssay(set, change);
    if (this.pause) clearTimeout(this.pause);
    this.pause = setTimeout(() => this.writings().forEach(this.sendText), APP_CONSTANTS.AUTO_SAVE_DURATION);
  },

  /** The essays with changes that are not sent yet. */
  writings(this: TestRunStore): readonly TakenSet[] {
    return this.tests.filter((set) => {
      const [draft, sent] = [this.essayOf(set), essayIn(set)];
      return draft.text !== sent.text || !isSame(draft.files, sent.files);
    });
  },

  /** Sends only the text. The stored files stay. */
  sendText(this: TestRunStore, set: TakenSet) {
    const { text } = this.essayOf(set);
    if (text !== essayIn(this.setOf(set.key) ?? set).text) void this.studentSelectedAnswerWriting(set, { text });
  },

  /**
   * Sends an essay: first the text, since files take longer. Returns the names of files that failed. These stay in the
   * essay and are sent with the next try.
   */
  sendEssay(this: TestRunStore, set: TakenSet): Promise<readonly string[]> {
    if (this.essayOf(set).files.some(isPicked)) this.sendText(set);
    return this.inTurn(() =>
      loading(this, 'submittingWriting', async () => {
        const { files } = this.essayOf(set);
        const known = await this.uploadFiles(files, set);
        const { text, files: latest } = this.essayOf(set);
        this.keepEssay(set, { files: latest.map((file) => known[files.indexOf(file)] ?? file) });
        const stored = known.filter(isStored);
        const failed = known.filter(isPicked);
        // If all uploads failed, the files that the school has are kept.
        const file = stored.length || !failed.length ? stored : essayIn(this.setOf(set.key) ?? set).files;
        await this.studentSelectedAnswerWriting(set, { text, file: file.filter(isStored) });
        return failed.map(({ name }) => name);
      }),
    );
  },

  uploadFiles(this: TestRunStore, files: readonly WorkFile[], set: TakenSet) {
    const folder = `/${CONFIG.FOLDER_NAME}/${this.part?.studentKey}/${set.key}/exam_files`;
    return uploadWork(files, pathsIn(folder, [...files, ...essayIn(this.setOf(set.key) ?? set).files]));
  },

  /** Sends what was changed of an essay. The other changes wait for their turn. */
  async studentSelectedAnswerWriting(this: TestRunStore, set: TakenSet, change: Partial<Essay>) {
    const { key } = set;
    const stored = this.sets.find((own) => own.key === key) ?? set;
    const { text, file }: Essay = { file: null, text: null, ...this.setOf(key)?.studentAnswer, ...change };
    const answer = { text: text || null, file: file?.length ? file : null };
    const question = writingAnswerRef(this.part?.marker.testingKey, key);
    const { files } = this.essayOf(set);
    const sending = giveAnswer(this.stores.outbox, 'testAnswer', { question, answer }, storedIn(stored));
    // What is sent must not be laid over a later text from another device.
    this.drafts = new Map([...this.drafts].filter(([other]) => other !== key));
    if (files.some(isPicked)) this.keepEssay(set, { files });
    await sending;
  },

  /** Sends all essays with changes. Returns the names of files that failed. */
  async sendEssays(this: TestRunStore): Promise<readonly string[]> {
    return (await Promise.all(this.writings().map(this.sendEssay))).flat();
  },
};
