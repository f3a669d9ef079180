/** What older versions of the app left in the names of downloaded files. */
const LEFTOVER = `${'-'.repeat(41)}mp4`;

/** A downloaded file's name as people see it. */
export const shownName = (name: string) => name.replace(LEFTOVER, '');

/** `mm:ss`. Whole hours are left out. */
export function lengthOf(seconds: number): string {
  const whole = Math.floor(seconds) % 3600;
  return [Math.floor(whole / 60), whole % 60].map((part) => String(part).padStart(2, '0')).join(':');
}
