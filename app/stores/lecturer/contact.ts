import type { Account, Act, Picked } from '@/foundation/records';
import { employeesRef } from '@/foundation/refs/cloudRefs';
import { strings } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import type { Kind } from '../outbox/kind';
import { lay } from '../outbox/laying';

/** What lecturers change of their own profile. What is missing stays as it is. */
export type Contact = Pick<Account, 'mobile_phone' | 'email'>;
const names = ['mobile_phone', 'email'] as const satisfies readonly (keyof Contact)[];

interface Written {
  readonly now: Contact;
  /** See `Change`. */
  readonly before: readonly Contact[];
}

/** What the change makes of the stored values. What another device has changed since stays. */
function changesTo(profile: Contact, { what, state }: Act<Written>): Contact {
  const changed = names.filter((name) => what.now[name] !== undefined);
  const hasArrived = state === 'sent';
  const valueOf = (name: keyof Contact) => {
    const change = { now: what.now[name], before: what.before.map((each) => each[name]), hasArrived };
    return lay(profile[name], change, (stored) => stored);
  };
  return Object.fromEntries(changed.map((name) => [name, valueOf(name)]));
}

export const withContact = (profile: Account, act: Act<Written>): Account => ({
  ...profile,
  ...changesTo(profile, act),
});

const typed = ({ what }: Act<Written>) => names.flatMap((name) => what.now[name] ?? []).join(', ');

export const contact: Kind<Written, Picked, Contact> = {
  name: 'personalInfo',
  title: typed,
  // The page may be closed by then, so the text would be lost.
  refusal: (act) => [`${strings('personalInfo')}: ${typed(act)}`, strings('changesNotSaved')],
  isOverWhenRefused: true,
  changes: ({ place }) => documentIn(employeesRef(), place),
  async writes(act, _isFirst, stored) {
    const fields = changesTo(stored ?? {}, act);
    const isThere = names.every((name) => fields[name] === undefined || fields[name] === stored?.[name]);
    return isThere ? [] : [{ update: documentIn(employeesRef(), act.place), fields }];
  },
};
