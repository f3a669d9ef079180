import { makeAutoObservable } from 'mobx';
import type { ActivePlacementTest, PlacementTestSet, Maybe, TestSubject, WorkFile } from '@/foundation/records';
import { oneByOne, Watchers } from '../actions';
import type { HandingIn } from '../handIn';
import type { Stores } from '../registry';
import type { Essay } from './answerWrites';
import type { WholeSet } from './shuffling';

/** A set as somebody takes it. An essay answers all of its questions at once. */
export interface TakenSet extends WholeSet {
  readonly studentAnswer?: Maybe<Essay>;
}

/** What runs: a whole test, or one subject of it. */
export interface Part {
  readonly studentKey: string;
  readonly marker: ActivePlacementTest;
  readonly minutes: number;
}

/** An essay as it stands on the page. */
export interface Draft {
  readonly text: string;
  readonly files: readonly WorkFile[];
}

/** General sets of this kind are essays. */
const WRITING = 3;
export const isWriting = ({ exam_type, type }: PlacementTestSet) => !exam_type && type?.key === WRITING;

/** The placement test that an applicant takes. It comes with its own pages, as `useTestRun`. */
export class TestRunStore {
  /** The question sets of the part that comes next, or, while one runs, the applicant's copies of them. */
  tests: readonly TakenSet[] = [];
  /** What these sets are about, as the school has it. */
  subject: Maybe<TestSubject> = null;
  /** A part is being started, or a test without questions is ended. */
  loadingStartTest = false;
  /** Nothing as long as none runs. */
  part: Part | null = null;
  handingIn: HandingIn = null;

  /** Essays that were changed since they were sent, by the key of their set. */
  drafts: ReadonlyMap<string, Draft> = new Map();
  submittingWriting = false;
  /** Until a text that is being written goes out. */
  pause: ReturnType<typeof setTimeout> | null = null;

  /** Somebody is being led back into their test. */
  isLeading = false;
  /** They are being told that a part remains. */
  isTold = false;

  readonly watchers = new Watchers();
  /** Otherwise an essay that is sent twice at once would store its files twice. */
  readonly inTurn = oneByOne();

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false, watchers: false, inTurn: false }, { autoBind: true, deep: false });
  }
}
