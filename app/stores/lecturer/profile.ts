import { NOTHING_NEW } from '@/foundation/outbox';
import type { SendResult } from '@/foundation/records';
import { employeesRef } from '@/foundation/refs/cloudRefs';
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
   * whether the school has the change, or whether it waits on this device.
   */
  async updateProfile(
    this: LecturerStore,
    phone: string | undefined,
    email: string | undefined,
    employeeKey: string | null,
    done: (result: SendResult) => void,
  ): Promise<void> {
    if (phone === undefined && email === undefined) return done(NOTHING_NEW);
    const { outbox, student } = this.stores;
    const place = employeeKey ?? '';
    await once(this, 'loadingUpdateProfile', async (isCurrent) => {
      const former = outbox.at('contact', place);
      const earlier = former.at(-1)?.what;
      const { mobile_phone, email: storedEmail } = student.storedAccount;
      const what = {
        now: { mobile_phone: phone ?? earlier?.now.mobile_phone, email: email ?? earlier?.now.email },
        before: [{ mobile_phone, email: storedEmail }, ...(earlier ? [...earlier.before, earlier.now] : [])],
      };
      const sending = outbox.send('contact', place, { what });
      void outbox.drop(former);
      const result = await sending;
      if (isCurrent() && (result.sent || result.isWaiting)) done(result);
    });
  },
};
