import type { Release } from '../cloud/types';

/**
 * Calls back once when a file of the app is missing because the school has published another version. Only a new start
 * brings that one.
 */
export type WhenReplaced = (act: (startAnew: () => void) => unknown) => Release;

/** Whether a new start would find the app. Without a connection, browsers only show that there is none. */
export type CanStart = () => Promise<boolean>;

/** Fetches a file of the app itself, such as a font. */
export type FetchOwn = (address: string) => Promise<Response>;

/** Whether a new start would cut off what the person is doing: typing, choosing a file, working in an embedded page. */
export type IsInUse = () => boolean;

/** The app does not start itself anew before this work has ended, such as a recording. */
export type FinishFirst = <Work extends Promise<unknown>>(work: Work) => Work;
