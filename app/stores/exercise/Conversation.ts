import { makeAutoObservable } from 'mobx';
import type { ConversationLine, SpokenLine } from '@/foundation/records';
import { findSentence } from '@/services/spokenWords';
import type { ExerciseVisit } from './ExerciseVisit';
import { Microphone } from './Microphone';
import { playItem } from './playItem';

/**
 * A scripted talk: a partner's line is heard, a student's is said, and then the next one shows. It always begins anew,
 * and counts as done at its end, whatever the verdicts.
 */
export class Conversation {
  playing = false;
  /** The lines that were said, by their keys. */
  currentExercise: Readonly<Record<string, SpokenLine>> = {};
  readonly microphone = new Microphone();
  private silence = () => {};

  constructor(readonly visit: ExerciseVisit) {
    makeAutoObservable(this, { visit: false, microphone: false }, { autoBind: true, deep: false });
  }

  /** Those that show so far. */
  get lines(): readonly ConversationLine[] {
    return this.visit.student.studentConversation;
  }

  get lastKey(): string | undefined {
    return this.visit.student.conversation.at(-1)?.key;
  }

  get isBusy(): boolean {
    return this.playing || this.microphone.state !== 'idle';
  }

  begin() {
    this.close();
    this.currentExercise = {};
    this.visit.isNext = false;
    const [first] = this.lines;
    if (first?.soundDownloadURL) this.play(first, 0);
  }

  play(line: ConversationLine, index: number) {
    if (this.isBusy) return;
    this.playing = true;
    this.silence = playItem(this.visit.activity, line, (isHeard, isMissing) => {
      this.playing = false;
      // Without its recording, a line can still be read.
      if (line.forStudent || !(isHeard || isMissing)) return;
      this.reveal(index);
      this.settle();
    });
  }

  hold() {
    const index = this.lines.length - 1;
    const line = this.lines[index];
    if (!line || this.isBusy) return;
    this.microphone.hold({
      find: (alternatives) => findSentence(line.script ?? '', alternatives),
      keepsMatch: true,
      onVerdict: ({ match, isSilent }) => {
        if (isSilent) return;
        // A line that was said once keeps its verdict, unless it becomes right.
        if (match || !this.currentExercise[line.key]) {
          const said = { ...line, correct: !!match, answer: match ?? [] };
          this.currentExercise = { ...this.currentExercise, [line.key]: said };
        }
        this.settle();
        if (match) this.goOn(index);
      },
    });
  }

  /** From a line that was said, or given up. A partner answers at once. */
  goOn(index: number) {
    const next = this.reveal(index);
    if (next && !next.forStudent) this.play(next, index + 1);
  }

  /** Shows the line after this one, unless it is there already. */
  private reveal(index: number): ConversationLine | undefined {
    if (index !== this.lines.length - 1) return;
    this.visit.student.nextConversation(index);
    return this.lines[index + 1];
  }

  /** The talk is over once all lines show, and the last one was heard or said. */
  private settle() {
    const { conversation } = this.visit.student;
    const last: ConversationLine | undefined = conversation.at(-1);
    if (!last || this.visit.isLeft || this.lines.length < conversation.length) return;
    const said = this.currentExercise[last.key];
    if (last.forStudent && !said) return;
    this.visit.finish(!last.forStudent || !!said?.correct);
  }

  /** Another page lies above this one. A recording plays on, but not into the next exercise. */
  cover() {
    if (this.visit.isLeft) this.close();
    else this.microphone.close();
  }

  close() {
    this.microphone.close();
    this.silence();
    this.playing = false;
  }
}
