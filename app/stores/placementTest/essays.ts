import { CONFIG } from '@/foundation/appConfig';
import type { WorkFile } from '@/foundation/records';
import { createId } from '@/foundation/refs/cloudRefs';
import { writingAnswerRef } from '@/foundation/refs/testingRefs';
import { lastSegment } from '@/foundation/storedNames';
import type { PickedFile } from '@/platform/pickers';
import { isTimeUp } from '@/services/durationLeft';
import { loading } from '../base/actions';
import { giveAnswer } from '../answering/givenAnswers';
import { changeFiles, tellTooLate } from '../answering/givenFiles';
import { saveSoon } from '../answering/saveSoon';
import { layText } from '../outbox/laying';
import type { ShownEssay, TakenSet, TestRunStore } from './TestRunStore';
import { storedIn } from './unsent';

/** Where a file is stored. */
const pathOf = (file: WorkFile) => ('filename' in file ? file.filename : 'storedAs' in file ? file.storedAs : '');

/**
 * Gives paths such as `/TERM20200403/aB3x/essay/exam_files/page.jpg`. If a name is taken, a new key is put in front of
 * it.
 */
function placed(folder: string, picked: readonly PickedFile[], others: readonly WorkFile[]) {
  const taken = new Set(others.map(pathOf));
  return picked.map((file) => {
    const name = lastSegment(file.name);
    const plain = `${folder}/${name}`;
    const storedAs = taken.has(plain) ? `${folder}/${createId()}${name}` : plain;
    taken.add(storedAs);
    return { ...file, storedAs };
  });
}

export const essays = {
  setOf(this: TestRunStore, key: string): TakenSet | undefined {
    return this.tests.find((set) => set.key === key);
  },

  /** The essay of a set as it is shown on the page: the latest one, from any device, with what was changed here since. */
  essayOf(this: TestRunStore, set: TakenSet): ShownEssay {
    // The caller's own set may be older.
    const { text, file } = (this.setOf(set.key) ?? set).studentAnswer ?? {};
    const draft = this.drafts.get(set.key);
    return { text: draft ? layText(text, draft) : (text ?? ''), files: file ?? [] };
  },

  /** Changes the text of an essay. It is sent soon, also while the applicant goes on writing. */
  writeEssay(this: TestRunStore, set: TakenSet, text: string) {
    const before = [(this.setOf(set.key) ?? set).studentAnswer?.text ?? ''];
    this.drafts = new Map([...this.drafts, [set.key, { now: text, before }]]);
    this.sending = saveSoon(() => void this.sendTexts(), this.sending);
  },

  /** Whether the running part takes no more files. */
  isOver(this: TestRunStore): boolean {
    const { part, handingIn } = this;
    if (!part || handingIn === 'going' || handingIn === 'waiting') return true;
    // Photos that were chosen in time may get small enough only later.
    return !this.uploadProcess && isTimeUp(part.marker.startDate, part.minutes);
  },

  uploadStatus(this: TestRunStore, isBusy: boolean) {
    this.uploadProcess = isBusy;
  },

  /** Attaches files to an essay, in place of those that it has. */
  async attachToEssay(this: TestRunStore, set: TakenSet, picked: readonly PickedFile[]) {
    if (this.isOver()) return tellTooLate(picked);
    const { files } = this.essayOf(set);
    const folder = `/${CONFIG.FOLDER_NAME}/${this.part?.studentKey}/${set.key}/exam_files`;
    return changeFiles(this.stores.outbox, 'testFiles', this.essayRef(set), placed(folder, picked, files), files);
  },

  /** Takes all files with this name out of an essay. */
  removeFromEssay(this: TestRunStore, set: TakenSet, name?: string) {
    const unwanted = this.essayOf(set).files.filter((file) => file.name === name);
    return changeFiles(this.stores.outbox, 'testFiles', this.essayRef(set), [], unwanted);
  },

  essayRef(this: TestRunStore, { key }: TakenSet) {
    return writingAnswerRef(this.part?.marker.testingKey, key);
  },

  async sendText(this: TestRunStore, set: TakenSet) {
    const { key } = set;
    const { text } = this.essayOf(set);
    const stored = this.sets.find((own) => own.key === key) ?? set;
    const given = { question: this.essayRef(set), answer: { text: text || null } };
    const sending = giveAnswer(this.stores.outbox, 'testAnswer', given, storedIn(stored));
    // What is sent must not be laid over a later text from another device.
    this.drafts = new Map([...this.drafts].filter(([other]) => other !== key));
    await sending;
  },

  /** For the button below the essay. */
  sendEssay(this: TestRunStore, set: TakenSet) {
    return loading(this, 'submittingWriting', () => this.sendText(set));
  },

  /** Sends all texts that were changed since. */
  async sendTexts(this: TestRunStore) {
    clearTimeout(this.sending?.timer);
    this.sending = null;
    const isChanged = (set: TakenSet) => this.essayOf(set).text !== (set.studentAnswer?.text ?? '');
    await Promise.all(this.tests.filter(isChanged).map(this.sendText));
  },
};
