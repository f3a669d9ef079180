import { makeAutoObservable } from 'mobx';
import { logFailure } from '@/foundation/log';
import { employeesRef } from '@/foundation/refs/cloudRefs';
import { cloud, type Written } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { forget, once } from './actions';
import { changePhoto } from './profilePhoto';

/** The workspace of the lecturer who is signed in. */
export class LecturerStore {
  loadingChangePhoto = false;
  loadingUpdateProfile = false;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  /** The new photo is the caller's to show: `done` gets its address. */
  onChagePhoto(employeeKey: string | null, done: (fileUrl: string) => void) {
    return changePhoto(this, documentIn(employeesRef(), employeeKey), { maxWidth: 1920, maxHeight: 1080 }, done);
  }

  /** `done` hears whether the school has it, or only this device. */
  async updateProfile(
    phone: string,
    email: string,
    employeeKey: string | null,
    done: (written: Written) => void,
  ): Promise<void> {
    await once(this, 'loadingUpdateProfile', async (isCurrent) => {
      const fields = { mobile_phone: phone, email };
      const written = await cloud.write({ update: documentIn(employeesRef(), employeeKey), fields });
      if (isCurrent()) done(written);
    }).catch((error) => logFailure('profile', error));
  }

  /** Forgets all that belongs to the lecturer who signs out. */
  unsubscribeLecturer() {
    forget(this);
    this.loadingChangePhoto = false;
    this.loadingUpdateProfile = false;
  }
}
