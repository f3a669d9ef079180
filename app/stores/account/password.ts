import { getLoginType } from '@/services/appStorage';
import { type Identified, pushToObject, schoolDayKey } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { EmployeeProfile, Fields, ParentProfile, StudentAccount } from '@/foundation/records';
import { createId, employeesRef, parentProfileRef, studentAccountRef } from '@/foundation/refs/cloudRefs';
import type { LoginType, Navigation } from '@/foundation/routes';
import { schoolTime } from '@/foundation/schoolTime';
import { ACCOUNT_TYPE, CHANGE_PASSWORD_TYPE } from '@/foundation/tables/commonTables';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, failedWith, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { once } from '../base/actions';
import { accountText, codeOf } from '../base/failureText';
import type { AuthStore } from './AuthStore';

/** The document of a student's, lecturer's or parent's account. */
type AccountDocument = Partial<StudentAccount & EmployeeProfile & ParentProfile>;

interface Kind {
  readonly accounts: () => Query<AccountDocument>;
  /** The key for this kind of account in the log. */
  readonly type: number;
  readonly who: (account: Identified<AccountDocument>) => Fields;
}

const student: Kind = {
  accounts: studentAccountRef,
  type: 1,
  who: ({ id, student, email, trx_id, campus, campusKey, schoolKey, school }) => ({
    student: {
      key: id,
      full_name: student?.full_name,
      email,
      trx_id,
      campus: campus?.name,
      campusKey,
      schoolKey,
      school: school?.name,
    },
  }),
};

const kinds: Readonly<Record<LoginType, Kind>> = {
  STUDENT: student,
  INSTRUCTOR: {
    accounts: employeesRef,
    type: 3,
    who: ({ id, full_name, email, mobile_phone, code }) => ({
      instructor: { key: id, full_name, email, mobile_phone, code },
    }),
  },
  PARENT: {
    accounts: parentProfileRef,
    type: 4,
    who: ({ id, full_name, phone, schoolKey, school }) => ({
      guardian: { key: id, full_name, phone, schoolKey, school: school?.name },
    }),
  },
};

const refuse = (text = 'Please try again or contact for support.') => alert('Change Password Failed', text);

export const passwords = {
  async changePassword(
    this: AuthStore,
    oldPassword: string,
    newPassword: string,
    navigation: Navigation,
  ): Promise<void> {
    await once(this, 'process', async (isCurrent) => {
      const user = await cloud.accounts.currentUser();
      const kind = kinds[(await getLoginType())?.loginType ?? 'STUDENT'] ?? student;
      const ref = documentIn(kind.accounts(), user?.uid);
      let isOffline = false;
      const found = await cloud.get(ref, 'server').catch((error) => {
        logFailure('account', error);
        isOffline = failedWith('offline', error);
      });
      // By now another person may be signed in, perhaps with the same first password.
      if (!isCurrent()) return;
      if (isOffline) return refuse(strings('noConnection'));
      const account = found && pushToObject(found);
      if (!user?.email || !account) return refuse();

      try {
        await cloud.accounts.changePassword(oldPassword, newPassword);
      } catch (error) {
        logFailure('password', error);
        if (!isCurrent()) return;
        // The password may have been changed before the connection broke.
        if (failedWith('offline', error)) return alert(strings('changePassword'), strings('passwordMayBeNew'));
        if (failedWith('bad-credentials', error)) return refuse('Incorrect old password.');
        return refuse(accountText(codeOf(error)));
      }

      const now = schoolTime();
      const stamp = {
        changePassword_date: now,
        changePassword_date_key: schoolDayKey(now),
        changePassword_by: account.key,
      };
      const log = {
        key: createId(),
        account_type: ACCOUNT_TYPE.find(({ key }) => key === kind.type),
        change_type: CHANGE_PASSWORD_TYPE.find(({ key }) => key === 2),
        ...kind.who(account),
        ...stamp,
      };
      // The password is changed already, so a failure to log that does not matter to the person.
      await cloud
        .write(
          { update: ref, fields: stamp },
          { set: documentIn(collectionIn(ref, 'change_password'), log.key), fields: log },
          { set: documentIn({ collection: 'change_password' }, log.key), fields: log },
        )
        .catch((error) => logFailure('log of the password change', error));
      if (!isCurrent()) return;
      this.process = false;
      alert('Congratulation!', 'Your password has been changed.');
      navigation.goBack();
    });
  },
};
