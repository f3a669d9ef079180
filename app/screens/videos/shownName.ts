import { asText } from '@/foundation/html/markup';

/** A part that older versions of the app added to the names of downloaded files. */
const LEFTOVER = `${'-'.repeat(41)}mp4`;

/** The name of a downloaded file as it is shown. */
export const shownName = (name: string) => asText(name).replace(LEFTOVER, '');
