import { logFailure } from '@/foundation/log';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { failedWith } from '@/platform/cloud';
import { latest } from './actions';
import { retryWhenOnline } from './reads';

/**
 * The state of a work that is being handed in: it is sent, waits for a connection, or was refused. Until it is done,
 * the page is covered.
 */
export type HandingIn = 'going' | 'waiting' | 'refused' | null;

interface HandsIn {
  handingIn: HandingIn;
  /** The time of the work has run out, so it ends even without the answers that the school refuses. */
  isTimeUp: boolean;
}

interface Work<Ended> {
  /** Sends the answers that the school does not have yet. Returns a text that names what it has refused. */
  readonly sendRest: () => Promise<string>;
  readonly end: () => Promise<Ended>;
  /** Whom to tell of answers that were lost when the time ran out. */
  readonly advice: string;
  /** Called when the work has ended, with or without all of its answers. */
  readonly leave: (ended: Ended) => void;
}

/**
 * Hands in a work, after its answers. Without a connection it waits for one and continues by itself. If the school
 * refuses answers while there is time, the work goes on, and the person can try again or hand it in without them.
 */
export async function handIn<Ended>(store: HandsIn, work: Work<Ended>, isWithoutRest = false): Promise<void> {
  if (store.handingIn && store.handingIn !== 'refused') return;
  const isWanted = latest(store, 'hand-in');

  function ask(refused: string) {
    store.handingIn = null;
    // If the time runs out before the person has answered, the work is handed in already.
    const again = (isWithout: boolean) => () => void (isWanted() && handIn(store, work, isWithout));
    alert(refused, strings('handInWithoutNote'), [
      { text: strings('cancel'), style: 'cancel' },
      { text: strings('handInWithout'), style: 'destructive', onPress: again(true) },
      { text: strings('tryAgain'), onPress: again(false) },
    ]);
  }

  /** Returns what comes next. */
  async function bring() {
    store.handingIn = 'going';
    try {
      const refused = await work.sendRest();
      if (refused && !isWithoutRest && !store.isTimeUp) return () => ask(refused);
      const ended = await work.end();
      return () => {
        if (refused && !isWithoutRest) alert(refused, work.advice);
        work.leave(ended);
      };
    } catch (error) {
      if (isWanted()) store.handingIn = failedWith('offline', error) ? 'waiting' : 'refused';
      throw error;
    }
  }

  try {
    const goOn = await retryWhenOnline(bring, isWanted);
    if (isWanted()) goOn();
  } catch (error) {
    logFailure('hand-in', error);
  }
}
