import { makeAutoObservable } from 'mobx';
import type { StudentProfile } from '@/foundation/records';
import { parentProfileRef } from '@/foundation/refs/cloudRefs';
import type { User } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { forget, once } from './actions';
import { type ParentRegistration, registerParent } from './parentRegistration';
import { changePhoto } from './profilePhoto';
import type { Stores } from './registry';

/** The parent who is signed in, and the child that they look at. */
export class ParentStore {
  childAccount: StudentProfile | null = null;
  loadingCreatingParent = false;
  loadingChangePhoto = false;

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false }, { autoBind: true, deep: false });
  }

  /** `done` gets the new account, which the device is then signed in with, or nobody. */
  async createParentAccount(form: ParentRegistration, password: string, done: (user: User | null) => void) {
    await once<ParentStore, void>(this, 'loadingCreatingParent', async () => {
      const user = await registerParent(this.stores, form, password);
      this.loadingCreatingParent = false;
      done(user);
    });
  }

  /** The new photo is the caller's to show: `done` gets its address. */
  onChagePhoto(uid: string | null, done: (fileUrl: string) => void) {
    return changePhoto(this, documentIn(parentProfileRef(), uid), {}, done);
  }

  unsubscribeParent() {
    forget(this);
    this.childAccount = null;
    this.loadingChangePhoto = false;
  }
}
