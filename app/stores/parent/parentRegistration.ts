/*
 * Creates a parent's account from the registration form, writes the profile that belongs to it and
 * signs the device in. `registerParent` hands `createAccount` to `register` as a function, and
 * `register` runs it within `auth.attempt` and `auth.inTurn`. An error on the way ends as an alert
 * and a null arrival. `newRecord`, `profileOf` and `register` also serve the social sign-up, which
 * brings its own `open`.
 */
import { pageKey, schoolDayKey } from '@/foundation/commonUtils';
import { parentPhone } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import type { ParentProfile, ParentRegistration } from '@/foundation/records';
import { parentProfileRef } from '@/foundation/refs/cloudRefs';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, type CloudErrorCode, type User } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { setInitialRoute } from '@/services/appStorage';
import { settings } from '@/settings';
import type { Arrival, Done } from '../account/signIn';
import { discardAccount, openAccount } from '../account/newAccount';
import { accountText, codeOf } from '../base/failureText';
import type { Stores } from '../registry';

export const profileOf = (user: User) => documentIn(parentProfileRef(), user.uid);

/**
 * The user's uid serves as the document's key and as its creator and last editor. The time is read
 * once, so that the dates and the two keys made from it agree.
 */
export function newRecord(user: User) {
  const { uid } = user;
  const now = schoolTime();
  const own = profileOf(user);
  return {
    key: uid,
    created_at: now,
    created_by: uid,
    created_byRef: own,
    date_key: schoolDayKey(now),
    updated_at: now,
    updated_by: uid,
    updated_byRef: own,
    page_key: pageKey(now),
    description: null,
    children: [],
    file: [],
  };
}

/**
 * Names left empty are stored as null, and `full_name` is trimmed so that a missing one leaves no
 * stray space. First name "Dara" with last name "Sok" gives `first_name` "DARA" but `full_name`
 * "Sok Dara", as typed. `childrenCampus` starts with the campus of the form, before any child is
 * linked.
 */
function newProfile(user: User, form: ParentRegistration): ParentProfile {
  const { first_name, last_name, kh_first_name, kh_last_name, phone, campus } = form;
  return {
    ...newRecord(user),
    first_name: first_name.toUpperCase() || null,
    last_name: last_name.toUpperCase() || null,
    kh_first_name: kh_first_name || null,
    kh_last_name: kh_last_name || null,
    full_name: `${last_name} ${first_name}`.trim(),
    keyword: `${last_name} ${first_name} ${phone}`.toUpperCase(),
    phone,
    fileUrl: null,
    childrenData: [],
    childrenCampus: [campus.key],
    childrenSchool: [],
  };
}

async function createAccount(form: ParentRegistration, password: string): Promise<Arrival<ParentProfile>> {
  // The sign-in needs an email address, so one is built from the phone number. The number as typed
  // is used when `parentPhone` gives none.
  const email = `${parentPhone(form.phone) ?? form.phone}${settings.mailDomain}`;
  const { user, isNew } = await openAccount(email, password, profileOf);
  const profile = newProfile(user, form);
  // The account exists before its profile does. A failed write therefore goes to `discardAccount`,
  // along with whether `openAccount` reported the account as new.
  await cloud.write({ set: profileOf(user), fields: profile }).catch((error) => discardAccount(error, isNew));
  return { user, profile };
}

function tell(error: unknown) {
  logFailure('parent account', error);
  const reasons: Partial<Record<CloudErrorCode, string>> = {
    'email-in-use': strings('phoneNumberInUse'),
    invalid: 'That email address is invalid!',
    'weak-password': strings('password6Char'),
  };
  const code = codeOf(error);
  // The texts above win over those of `accountText`, because here the email stands for a phone
  // number. The general sentence is left for codes that neither knows.
  alert('Kestavin School', reasons[code] ?? accountText(code) ?? 'Please try again or contact for support.');
}

/** Signs this device in with the parent's account that `open` creates. If that fails, it tells the person why. */
export async function register(
  { auth }: Stores,
  done: Done<ParentProfile>,
  open: () => Promise<Arrival<ParentProfile>>,
) {
  setInitialRoute('PARENT_MAIN_TAB');
  await auth.attempt(done, () =>
    auth.inTurn(open).catch((error) => {
      // The error is caught inside the attempt, which thus gets null instead of a rejection.
      tell(error);
      return null;
    }),
  );
}

export const registerParent = (stores: Stores, form: ParentRegistration, password: string, done: Done<ParentProfile>) =>
  register(stores, done, () => createAccount(form, password));
