import { makeAutoObservable } from 'mobx';
import type { ConversationLine, SpokenLine } from '@/foundation/records';
import { findSentence } from '@/services/spokenWords';
import type { ExerciseVisit } from './ExerciseVisit';
import { HearAndSay } from './HearAndSay';

/**
 * A conversation in which the partner's lines are played and the student's lines have to be said, one after the other.
 * It starts from the beginning each time, and is done at its end even if some lines were wrong.
 */
export class Conversation {
  /** The results of the lines that were said, by their keys. */
  currentExercise: Readonly<Record<string, SpokenLine>> = {};
  readonly sound: HearAndSay;

  constructor(readonly visit: ExerciseVisit) {
    this.sound = new HearAndSay(visit);
    makeAutoObservable(this, { visit: false, sound: false }, { autoBind: true, deep: false });
  }

  /** The lines that are visible so far. */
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
    if (first) this.play(first, 0);
  }

  /** A line without a recording ends at once. The student can read it and go on. */
  play(line: ConversationLine, index: number) {
    if (line.soundDownloadURL) {
      this.sound.play(line, (isHeard, isMissing) => (isHeard || isMissing) && this.end(line, index));
    } else this.end(line, index);
  }

  private end(line: ConversationLine, index: number) {
    if (line.forStudent) return;
    const next = this.reveal(index);
    if (next && !next.forStudent && !next.soundDownloadURL) this.end(next, index + 1);
    else this.settle();
  }

  hold() {
    const index = this.lines.length - 1;
    const line = this.lines[index];
    if (!line) return;
    this.sound.hold({
      find: (alternatives) => findSentence(line.script ?? '', alternatives),
      keepsMatch: true,
      onVerdict: ({ match, isJudged }) => {
        if (!isJudged) return;
        // Keeps the first result of a line, unless a later one is right.
        if (match || !this.currentExercise[line.key]) {
          const said = { ...line, correct: !!match, answer: match ?? [] };
          this.currentExercise = { ...this.currentExercise, [line.key]: said };
        }
        this.settle();
        if (match) this.goOn(index);
      },
    });
  }

  /** Goes on after a line that was said or skipped. A line of the partner is played at once. */
  goOn(index: number) {
    const next = this.reveal(index);
    if (next && !next.forStudent) this.play(next, index + 1);
  }

  /** Shows the next line, unless it is visible already. */
  private reveal(index: number): ConversationLine | undefined {
    if (index !== this.lines.length - 1) return;
    this.visit.student.nextConversation(index);
    return this.lines[index + 1];
  }

  /** The conversation is over when all lines are visible and the last one was played or said. */
  private settle() {
    const { conversation } = this.visit.student;
    const last: ConversationLine | undefined = conversation.at(-1);
    if (!last || this.visit.isLeft || this.lines.length < conversation.length) return;
    const said = this.currentExercise[last.key];
    if (last.forStudent && !said) return;
    this.visit.finish(!last.forStudent || !!said?.correct);
  }
}
