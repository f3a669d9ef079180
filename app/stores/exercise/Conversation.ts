import { makeAutoObservable } from 'mobx';
import type { ConversationLine, SpokenLine } from '@/foundation/records';
import { findSentence } from '@/services/spokenWords';
import type { ExerciseVisit } from './ExerciseVisit';
import { HearAndSay } from './HearAndSay';

/**
 * A scripted talk: a partner's line is heard, a student's is said, and then the next one shows. It always begins anew,
 * and counts as done at its end, whatever the verdicts.
 */
export class Conversation {
  /** The lines that were said, by their keys. */
  currentExercise: Readonly<Record<string, SpokenLine>> = {};
  readonly sound: HearAndSay;

  constructor(readonly visit: ExerciseVisit) {
    this.sound = new HearAndSay(visit);
    makeAutoObservable(this, { visit: false, sound: false }, { autoBind: true, deep: false });
  }

  /** Those that show so far. */
  get lines(): readonly ConversationLine[] {
    return this.visit.student.studentConversation;
  }

  get lastKey(): string | undefined {
    return this.visit.student.conversation.at(-1)?.key;
  }

  begin() {
    this.sound.close();
    this.currentExercise = {};
    this.visit.isNext = false;
    const [first] = this.lines;
    if (first?.soundDownloadURL) this.play(first, 0);
  }

  play(line: ConversationLine, index: number) {
    this.sound.play(line, (isHeard, isMissing) => {
      // Without its recording, a line can still be read.
      if (line.forStudent || !(isHeard || isMissing)) return;
      this.reveal(index);
      this.settle();
    });
  }

  hold() {
    const index = this.lines.length - 1;
    const line = this.lines[index];
    if (!line) return;
    this.sound.hold({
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
}
