import { makeAutoObservable } from 'mobx';
import type { ClassroomAppConfig } from '@/foundation/records';
import type { Language } from '@/foundation/translator';
import type { Release, User } from '@/platform/cloud/types';
import { oneByOne, Watchers } from '../actions';
import type { Stores } from '../registry';

/** Who may use the app, in which language and version. What the store does stands beside this file. */
export class AuthStore {
  /** Signing in or out, or a change of the password, is under way. */
  process = false;
  /** Signs in with the code that was sent last. */
  confirmationResult: ((code: string) => Promise<User>) | null = null;
  phone = '';
  country = '';
  sys_app: ClassroomAppConfig | null = null;
  language: Language = 'en';
  unSysRef: Release | null = null;
  /** The alert about a version that is too old stands open. */
  asksForUpdate = false;
  /** Counts the accounts that left this device since the app started. */
  visit = 0;

  readonly watchers = new Watchers();
  /**
   * For whatever signs this device in or out. If two did at the same time, the guest could take the place of a person
   * who has just come in.
   */
  readonly inTurn = oneByOne();

  constructor(readonly stores: Stores) {
    const plain = { stores: false, watchers: false, inTurn: false, unSysRef: false } as const;
    makeAutoObservable(this, plain, { autoBind: true, deep: false });
  }
}
