import { makeAutoObservable } from 'mobx';
import type { ClassroomAppConfig } from '@/foundation/records';
import type { LoginType } from '@/foundation/routes';
import type { Language } from '@/foundation/translator';
import type { Release, User } from '@/platform/cloud/types';
import { oneByOne, Watchers } from '../base/actions';
import type { Stores } from '../registry';

/** Accounts, language and version of the app. The store's actions are in the files beside this one. */
export class AuthStore {
  /** The person is signing in or out, or changing the password. */
  process = false;
  /** Signs in with the code from the latest text message. */
  confirmationResult: ((code: string) => Promise<User>) | null = null;
  phone = '';
  country = '';
  sys_app: ClassroomAppConfig | null = null;
  language: Language = 'en';
  /** The alert about an old version is open. */
  asksForUpdate = false;
  /** The number of people who have signed out since the app was started. */
  visit = 0;
  /** The kind of account whose visit the school has ended: the page for signing in again opens. */
  returnsAs: LoginType | null = null;

  readonly watchers = new Watchers();
  /**
   * Everything that signs this device in or out takes its turn here. If two did so at the same time, the guest account
   * could replace a person who has just signed in.
   */
  readonly inTurn = oneByOne();

  // No page reads this
  unSysRef: Release | null = null;

  constructor(readonly stores: Stores) {
    const plain = { stores: false, watchers: false, inTurn: false, unSysRef: false } as const;
    makeAutoObservable(this, plain, { autoBind: true, deep: false });
  }
}
