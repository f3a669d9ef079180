const twoDigits = (value: number) => String(value).padStart(2, '0');

/** 65 seconds as 01:05. From one hour on with the hours: 1:02:05. */
export function playingTime(seconds: number): string {
  const whole = Math.max(Math.floor(seconds), 0);
  const hours = Math.floor(whole / 3600);
  const rest = `${twoDigits(Math.floor(whole / 60) % 60)}:${twoDigits(whole % 60)}`;
  return hours ? `${hours}:${rest}` : rest;
}
