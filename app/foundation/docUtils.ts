// No page uses this.
import type { Answer, Document } from '@/platform/cloud/types';
import { pageKeyMS as pageKeyMSOf, toNull } from './commonUtils';
import { formatDate, inPhnomPenh, readDay, type Time } from './dates';
import type { Author, Blank } from './records/summaries';

/** Leaves out the ids of the documents. Pages use the function of this name in `commonUtils`. */
export const pushToArray = <Stored>(answer: Answer<Stored>): readonly Stored[] =>
  answer.documents.map(({ fields }) => fields);

export const pushToObject = <Stored>(document: Document<Stored>): Stored | null => document.fields;

export const pageKeyMS = (): number => pageKeyMSOf();

/** 20260131 as 31/01/2026 */
export const dateKeyToDate = (key: number | string): string => formatDate(readDay(key), 'DD/MM/YYYY');

/** The time in Cambodia, such as 1/31/2026 2:07 PM */
export const toCambodiaTime = (time?: Time | null): string => inPhnomPenh(time).format('M/D/YYYY h:mm A');

export const createIUserObj = (user: Blank<Author>) =>
  user ? { key: toNull(user.key), email: toNull(user.email), name: toNull(user.name), uid: toNull(user.key) } : null;
