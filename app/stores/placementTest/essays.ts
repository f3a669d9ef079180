import APP_CONSTANTS, { CONFIG } from '@/foundation/appConfig';
import type { AttachedFile, WorkFile } from '@/foundation/records';
import { writingAnswerRef } from '@/foundation/refs/testingRefs';
import { lastSegment } from '@/foundation/storedNames';
import { schoolTime } from '@/services/presence';
import { loading } from '../base/actions';
import { giveAnswer, unsentAnswers } from '../exam/givenAnswers';
import { isPicked, uploadWork } from '../exam/uploadWork';
import type { Essay } from './answerWrites';
import { withEssay } from './running';
import type { Draft, TakenSet, TestRunStore } from './TestRunStore';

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

const filesOf = (set?: TakenSet): readonly WorkFile[] => set?.studentAnswer?.file ?? [];

const isSame = (files: readonly WorkFile[], others: readonly WorkFile[]) =>
  files.length === others.length && files.every((file, index) => file === others[index]);

export const essays = {
  /** The essay of a set as it is shown on the page. */
  essayOf(this: TestRunStore, set: TakenSet): Draft {
    // The caller's own set may be older than what was read since.
    const latest = this.setOf(set.key) ?? set;
    return this.drafts.get(set.key) ?? { text: latest.studentAnswer?.text ?? '', files: filesOf(latest) };
  },

  keepEssay(this: TestRunStore, set: TakenSet, change: Partial<Draft>) {
    this.drafts = new Map([...this.drafts, [set.key, { ...this.essayOf(set), ...change }]]);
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
      const draft = this.drafts.get(set.key);
      if (!draft?.text && !draft?.files.length) return false;
      return draft.text !== (set.studentAnswer?.text ?? '') || !isSame(draft.files, filesOf(set));
    });
  },

  /** Sends only the text. The stored files stay. */
  sendText(this: TestRunStore, set: TakenSet) {
    const text = this.essayOf(set).text || null;
    if (text !== (set.studentAnswer?.text ?? null)) void this.studentSelectedAnswerWriting(set, { text });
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
        const file = stored.length || !failed.length ? stored : filesOf(this.setOf(set.key)).filter(isStored);
        await this.studentSelectedAnswerWriting(set, { text: text || null, file: file.length ? file : null });
        return failed.map(({ name }) => name);
      }),
    );
  },

  uploadFiles(this: TestRunStore, files: readonly WorkFile[], set: TakenSet) {
    const folder = `/${CONFIG.FOLDER_NAME}/${this.part?.studentKey}/${set.key}/exam_files`;
    return uploadWork(files, pathsIn(folder, [...files, ...filesOf(this.setOf(set.key))]));
  },

  async studentSelectedAnswerWriting(this: TestRunStore, { key }: TakenSet, answer: Partial<Essay>) {
    const { outbox } = this.stores;
    const question = writingAnswerRef(this.part?.marker.testingKey, key);
    const last = unsentAnswers(outbox, 'testAnswer', question.$ref).at(-1)?.what;
    this.changeSet(key, (set) => withEssay(set, { file: null, text: null, ...set.studentAnswer, ...answer }));
    // The former answer is replaced as a whole, so its files that are not sent yet have to go along with the new text.
    const whole = last && !last.isText ? { ...(last.answer as Essay), ...answer } : answer;
    const isText = !('file' in whole);
    await giveAnswer(outbox, 'testAnswer', { question, answer: whole, isText, answeredAt: schoolTime() });
  },

  /** Sends all essays with changes. Returns the names of files that failed. */
  async sendEssays(this: TestRunStore): Promise<readonly string[]> {
    return (await Promise.all(this.writings().map(this.sendEssay))).flat();
  },
};
