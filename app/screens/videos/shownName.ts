/** A part that older versions of the app added to the names of downloaded files. */
const LEFTOVER = `${'-'.repeat(41)}mp4`;

/** The name of a downloaded file as it is shown. */
export const shownName = (name: string) => name.replace(LEFTOVER, '');

/** `mm:ss`, without the hours. */
export function lengthOf(seconds: number): string {
  const whole = Math.floor(seconds) % 3600;
  return [Math.floor(whole / 60), whole % 60].map((part) => String(part).padStart(2, '0')).join(':');
}
