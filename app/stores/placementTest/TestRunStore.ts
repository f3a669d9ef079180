import { makeAutoObservable } from 'mobx';
import type { ActivePlacementTest, Maybe, TestSubject, WorkFile } from '@/foundation/records';
import { Watchers } from '../base/actions';
import { type HandingIn, stateOfWish } from '../answering/handIn';
import type { Stores } from '../registry';
import type { Saving } from '../answering/saveSoon';
import type { Change } from '../outbox/laying';
import { placeOfPart } from './testHandIn';
import { withUnsent } from './unsent';
import type { WholeSet } from './shuffling';

/** The answer of an essay. Its files may still be on their way. */
export interface Essay {
  readonly text: string | null;
  readonly file: readonly WorkFile[] | null;
}

/** A question set that an applicant is taking. An essay answers all of its questions at once. */
export interface TakenSet extends WholeSet {
  readonly studentAnswer?: Maybe<Essay>;
  readonly answer_date?: Maybe<Date>;
}

/** The running part: a whole test, or one subject of it. */
export interface Part {
  readonly studentKey: string;
  readonly marker: ActivePlacementTest;
  readonly minutes: number;
}

/** An essay as it is shown on the page. */
export interface ShownEssay {
  readonly text: string;
  readonly files: readonly WorkFile[];
}

/** The placement test of an applicant. This store is loaded with the pages of the test: see `useTestRun`. */
export class TestRunStore {
  /**
   * The applicant's question sets in the running part, as the school has them now. Before it is started, those of the
   * next part.
   */
  sets: readonly TakenSet[] = [];
  /** The subject of these sets, as the school has it. */
  subject: Maybe<TestSubject> = null;
  /** The subject whose questions these are. One IEP level goes on with English in place of math. */
  asked: Maybe<TestSubject> = null;
  /** A part is being started, or a test without questions is being ended. */
  loadingStartTest = false;
  /** Null as long as no part is running. */
  part: Part | null = null;
  isTimeUp = false;

  /** Texts of essays that are not sent yet, by the key of their set. */
  drafts: ReadonlyMap<string, Change<string>> = new Map();
  submittingWriting = false;
  /** Photos for an essay are being made smaller. Until then, nothing else on the page can be used. */
  uploadProcess = false;
  /** The texts that are being written will be sent. */
  sending: Saving | null = null;

  /** The applicant is being led back into the test. */
  isLeading = false;
  /** They want to see it at once. Otherwise it opens by itself. */
  isAsked = false;
  /** The student has seen the page of the test since the start or the sign-in. */
  isSeen = false;
  /** The alert about a remaining part is open. */
  isTold = false;

  readonly watchers = new Watchers();
  /** Watchers of the running part's answers. */
  readonly ofPart = this.watchers.part();

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false, watchers: false, ofPart: false }, { autoBind: true, deep: false });
  }

  get handingIn(): HandingIn {
    return this.part && stateOfWish(this.stores.outbox.at('testHandIn', placeOfPart(this.part.marker)));
  }

  /** The sets with the applicant's latest answers, even if these are not sent yet. */
  get tests(): readonly TakenSet[] {
    return this.sets.map((set) => withUnsent(this, set));
  }
}
