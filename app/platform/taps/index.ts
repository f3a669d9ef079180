import type { GestureResponderEvent } from 'react-native';
import { isSame, type Place, TOO_SOON } from './rule';
import type { CatchSecondTap, TapWatcher } from './types';

let last: Place | undefined;
let covered: { readonly place: Place; readonly until: number } | undefined;

const placeOf = ({ nativeEvent }: GestureResponderEvent): Place => ({ x: nativeEvent.pageX, y: nativeEvent.pageY });

export const catchSecondTap: CatchSecondTap = () => {
  if (last) covered = { place: last, until: Date.now() + TOO_SOON };
};

export const tapWatcher: TapWatcher = {
  // A touch that the outermost view claims never reaches the buttons. Lists scroll all the same.
  onStartShouldSetResponderCapture(event) {
    const place = (last = placeOf(event));
    const isCaught = !!covered && Date.now() < covered.until && isSame(covered.place, place);
    // Otherwise a tap that comes back here after one elsewhere would do nothing.
    if (!isCaught) covered = undefined;
    return isCaught;
  },
  // Otherwise the next of several quick swipes would do nothing.
  onTouchEndCapture(event) {
    if (last && !isSame(last, placeOf(event))) last = undefined;
  },
};
