import { SENT } from '@/foundation/outbox';
import type { Act, Maybe, SendResult, StudentProfile } from '@/foundation/records';
import { strings, type TextKey } from '@/foundation/translator';
import { alert, type ShowAlert } from '@/platform/alerts';
import { GivenUp, type Kind } from '../outbox/kind';
import type { ActOf } from '../outbox/kinds';
import type { OutboxStore } from '../outbox/OutboxStore';

// The wish to hand in a work waits on the device as its answers do, and goes out after them.

export interface Wish {
  /** The name of the work. */
  readonly title: string;
  /** When it was begun, if the device knows that. */
  readonly startDate?: Maybe<Date>;
  /** Its time has run out, so it ends even without the answers that the school refuses. */
  readonly isTimeUp: boolean;
  /** There was time left when the person chose to hand it in, even if it has run out since. */
  readonly isInTime?: boolean;
  /** The person has chosen to hand it in without them. */
  readonly isWithoutRest?: boolean;
}

type WishKind = 'examHandIn' | 'testHandIn';

/**
 * The state of a work that is being handed in: it is sent, waits for a connection, or was refused. The page stays
 * covered until another one takes its place.
 */
export type HandingIn = 'going' | 'waiting' | 'refused' | null;

export function stateOfWish(acts: readonly Act[]): HandingIn {
  const state = acts.at(-1)?.state ?? null;
  return state === 'sent' ? 'going' : state;
}

/** The school may let a student begin a work once more. What still waits from the first time is not part of that. */
export const isSameTry = (startDate: Maybe<Date>, other: Maybe<Date>) =>
  !startDate || !other || startDate.getTime() === other.getTime();

export const wishesFor = <Of extends Act<Wish>>(acts: readonly Of[], startDate: Maybe<Date>) =>
  acts.filter(({ what }) => isSameTry(what.startDate, startDate));

/** Hands in a work, after its answers. Only the first press counts, but the time may run out while that waits. */
export async function handIn<Name extends WishKind>(
  outbox: OutboxStore,
  kind: Name,
  place: string,
  what: ActOf<Name>['what'],
): Promise<SendResult> {
  const wished = wishesFor(outbox.at(kind, place), what.startDate);
  const former = wished.find(({ state }) => state !== 'refused');
  if (!former) {
    // After the end, another try must not lead back into the work, or ask what only makes sense before it.
    const isTimeUp = what.isTimeUp || !!wished.at(-1)?.what.isTimeUp;
    void outbox.drop(outbox.refused(kind, place));
    return outbox.send<WishKind>(kind, place, { what: { ...what, isTimeUp, isInTime: !isTimeUp } });
  }
  if (former.state === 'sent') return SENT;
  if (what.isTimeUp) await outbox.keep(former.id, { what: { ...former.what, isTimeUp: true } });
  return outbox.sendAgain(former);
}

/** At most so many works are remembered that were over when their time ran out. */
const REMEMBERED = 10;

/**
 * The fields that take the marker of a work from the student's profile. If nobody has handed it in before its time ran
 * out, the marker is kept, since answers that were given in time may still wait on another device.
 */
export const withoutMarker = <Name extends 'classwork' | 'placementTest'>(
  name: Name,
  { isTimeUp, isInTime }: Wish,
  student: Pick<StudentProfile, Name | 'timedOut'>,
) => ({
  [name]: null,
  ...(isTimeUp &&
    !isInTime && { timedOut: [...(student.timedOut ?? []), { [name]: student[name] }].slice(-REMEMBERED) }),
});

/** Asks what to do without the answers that the school refuses. Until then the work goes on. */
function question({ kind, place, what }: Act<Wish>, outbox: OutboxStore): Parameters<ShowAlert> {
  const again = (isWithoutRest: boolean) => () =>
    void handIn(outbox, kind as WishKind, place, { ...(what as ActOf<WishKind>['what']), isWithoutRest });
  return [
    strings('answersRefused'),
    strings('handInWithoutNote'),
    [
      { text: strings('cancel'), style: 'cancel' },
      { text: strings('handInWithout'), style: 'destructive', onPress: again(true) },
      { text: strings('tryAgain'), onPress: again(false) },
    ],
  ];
}

/** What both kinds have in common. `advice` is about answers that were lost when the time ran out. */
export const wishes = <What extends Wish>(advice: TextKey, follows: (act: Act<What>, other: Act) => boolean) =>
  ({
    name: 'submit',
    title: ({ what }) => what.title,
    isToldInPage: true,
    refusal: (act, error, outbox) =>
      error instanceof GivenUp ? question(act, outbox) : [strings('handInRefused'), strings('handInRefusedNote')],
    follows,
    needsAll: ({ what }) => !what.isTimeUp && !what.isWithoutRest,
    async show(act, { outbox }) {
      const refused = () => outbox.acts.filter((other) => other.state === 'refused' && follows(act, other));
      // The school has just taken the wish. So it may now take what it has refused a moment ago.
      if (act.what.isTimeUp) await Promise.all(refused().map(outbox.sendAgain));
      const lost = refused();
      if (lost.length && !act.what.isWithoutRest) alert(strings('answersRefused'), strings(advice));
      await outbox.drop(lost);
      // Otherwise the page could be used for a moment before the next one opens.
      return false;
    },
  }) satisfies Partial<Kind<What>>;
