import { useEffect, useEffectEvent, useState } from 'react';
import { schoolTime } from '@/foundation/schoolTime';
import { playingTime } from './audio/playingTime';
import { Text, type TextProps } from './Text';

interface Props extends Omit<TextProps, 'children'> {
  seconds: number;
  onEnd: () => unknown;
}

/**
 * Shows the remaining time, never less than zero. It reads the clock, so that it is right again after the page was
 * asleep.
 */
export const Countdown = (props: Props) => <Running key={props.seconds} {...props} />;

function Running({ seconds, onEnd, ...text }: Props) {
  const [end] = useState(() => schoolTime().getTime() + seconds * 1000);
  const [left, setLeft] = useState(Math.max(0, Math.round(seconds)));
  const finish = useEffectEvent(onEnd);
  useEffect(() => {
    const timer = setInterval(() => {
      const now = Math.max(0, Math.round((end - schoolTime().getTime()) / 1000));
      setLeft(now);
      if (now > 0) return;
      clearInterval(timer);
      finish();
    }, 1000);
    return () => clearInterval(timer);
  }, [end]);
  return (
    <Text role="timer" {...text}>
      {playingTime(left)}
    </Text>
  );
}
