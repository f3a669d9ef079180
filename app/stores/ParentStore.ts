import { makeAutoObservable } from 'mobx';
import type { StudentProfile } from '@/foundation/records';
import type { Stores } from './registry';

/** The parent who is signed in, and the child that they look at. */
export class ParentStore {
  childAccount: StudentProfile | null = null;

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false }, { autoBind: true, deep: false });
  }

  unsubscribeParent() {
    this.childAccount = null;
  }
}
