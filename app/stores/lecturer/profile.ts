import { logFailure } from '@/foundation/log';
import { employeesRef } from '@/foundation/refs/cloudRefs';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, type Written } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { once } from '../base/actions';
import { changePhoto, type PhotoStore } from '../account/profilePhoto';
import type { LecturerStore } from './LecturerStore';

export const profile = {
  /** `done` gets the address of the new photo. The caller has to show it. */
  onChagePhoto(this: PhotoStore, employeeKey: string | null, done: (fileUrl: string) => void) {
    return changePhoto(this, documentIn(employeesRef(), employeeKey), { maxWidth: 1920, maxHeight: 1080 }, done);
  },

  /**
   * Changes the phone number, the e-mail address or both. A missing one stays as the school has it. `done` is told
   * whether the school has the change, or only this device.
   */
  async updateProfile(
    this: LecturerStore,
    phone: string | undefined,
    email: string | undefined,
    employeeKey: string | null,
    done: (written: Written) => void,
  ): Promise<void> {
    await once(this, 'loadingUpdateProfile', async (isCurrent) => {
      const fields = { mobile_phone: phone, email };
      try {
        const written = await cloud.write({ update: documentIn(employeesRef(), employeeKey), fields });
        if (isCurrent()) done(written);
      } catch (error) {
        logFailure('profile', error);
        if (isCurrent()) alert(strings('changesNotSaved'));
      }
    });
  },
};
