import { useEffect, useEffectEvent, useState } from 'react';
import { Text, type TextProps } from './Text';

interface Props extends Omit<TextProps, 'children'> {
  seconds: number;
  onEnd: () => unknown;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** "04:59", "1:30:00" */
function textOf(seconds: number): string {
  const hours = Math.floor(seconds / 3600);
  const rest = `${twoDigits(Math.floor(seconds / 60) % 60)}:${twoDigits(seconds % 60)}`;
  return hours ? `${hours}:${rest}` : rest;
}

/**
 * Shows the remaining time, never less than zero. It reads the clock, so that it is right again after the page was
 * asleep.
 */
export const Countdown = (props: Props) => <Running key={props.seconds} {...props} />;

function Running({ seconds, onEnd, ...text }: Props) {
  const [end] = useState(() => Date.now() + seconds * 1000);
  const [left, setLeft] = useState(Math.max(0, Math.round(seconds)));
  const finish = useEffectEvent(onEnd);
  useEffect(() => {
    const timer = setInterval(() => {
      const now = Math.max(0, Math.round((end - Date.now()) / 1000));
      setLeft(now);
      if (now > 0) return;
      clearInterval(timer);
      finish();
    }, 1000);
    return () => clearInterval(timer);
  }, [end]);
  return (
    <Text role="timer" {...text}>
      {textOf(left)}
    </Text>
  );
}
