import { useEffect, useState } from 'react';
import { type Animated, StatusBar } from 'react-native';
import { useIsCovered } from './navigation';

type Look = 'dark' | 'white' | 'hidden';

/**
 * The time and the battery, which a phone writes over the top of the page. They are dark unless the page in front has
 * another look, so whatever has a dark colour there needs a white one.
 */
export function PhoneBar({ look }: { look: Look }) {
  if (useIsCovered()) return null;
  return <StatusBar barStyle={look === 'white' ? 'light-content' : 'dark-content'} hidden={look === 'hidden'} />;
}

interface Props {
  scrolled: Animated.Value;
  /** The distance at which the look changes. */
  distance: number;
  looks: readonly [Look, Look];
}

/** For a page whose top gets another colour when it scrolls. */
export function ScrolledPhoneBar({ scrolled, distance, looks }: Props) {
  const [isPast, setPast] = useState(false);
  useEffect(() => {
    const listener = scrolled.addListener(({ value }) => setPast(value > distance));
    return () => scrolled.removeListener(listener);
  }, [scrolled, distance]);
  return <PhoneBar look={looks[isPast ? 1 : 0]} />;
}
