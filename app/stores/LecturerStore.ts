import { makeAutoObservable } from 'mobx';
import type { Stores } from './registry';

/** The workspace of the lecturer who is signed in. */
export class LecturerStore {
  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false }, { autoBind: true, deep: false });
  }

  /** Forgets all that belongs to the lecturer who signs out. */
  unsubscribeLecturer() {}
}
