/*
 * Maps a name for each animation to a function that imports its JSON file. Nothing is read while
 * the table is built: a file is imported when its function is called, and the promise then holds
 * the animation under `default`. A second call for the same name gets the module that is already
 * loaded. `files` fixes the set of names, and the exported table gives them all one common type.
 */
import type { AnimationData } from '@/platform/animations/types';

/** An animation that ships with the app. Its file is read when it is first shown. */
export type AnimationFile = () => Promise<{ readonly default: AnimationData }>;

/**
 * The paths are written out in full because a bundler has to see them to pack the files; a path
 * put together from the name could not be found that way. There is no type here on purpose: with
 * `Record<string, AnimationFile>`, `keyof typeof files` would accept any text as a name.
 */
const files = {
  LOADING_TESTING: () => import('@/modules/animations/loading-testing.json'),
  EMPTYBOX: () => import('@/modules/animations/empty-box.json'),
  MAINTENANCE: () => import('@/modules/animations/maintenance.json'),
  GOOD_JOB: () => import('@/modules/animations/good-job.json'),
  COMPLETED: () => import('@/modules/animations/completed.json'),
  DONE: () => import('@/modules/animations/done.json'),
  WRONG: () => import('@/modules/animations/wrong.json'),
  RECORDING: () => import('@/modules/animations/recording.json'),
  NO_MISTAKE: () => import('@/modules/animations/no-mistake.json'),
  FIRST_MISTAKE: () => import('@/modules/animations/first-mistake.json'),
  SECOND_MISTAKE: () => import('@/modules/animations/second-mistake.json'),
  THIRD_MISTAKE: () => import('@/modules/animations/third-mistake.json'),
  LOST: () => import('@/modules/animations/lost.json'),
  WIN: () => import('@/modules/animations/win.json'),
  RECORDING_RED: () => import('@/modules/animations/recording-red.json'),
  SCANNING: () => import('@/modules/animations/scanning.json'),
  ON_SCAN: () => import('@/modules/animations/on-scan.json'),
  PRIZE: () => import('@/modules/animations/prize.json'),
  CONGRATULATIONS: () => import('@/modules/animations/congratulations.json'),
  PAID: () => import('@/modules/animations/paid.json'),
  BOOK: () => import('@/modules/animations/book.json'),
  BOOKS: () => import('@/modules/animations/books.json'),
  RECORD: () => import('@/modules/animations/record.json'),
  PIG: () => import('@/modules/animations/pig.json'),
  DINO: () => import('@/modules/animations/dino.json'),
  DUCK: () => import('@/modules/animations/duck.json'),
  PAGE404: () => import('@/modules/animations/page-404.json'),
  SCAN_LOADING: () => import('@/modules/animations/scan-loading.json'),
  SUCCESS_SCAN: () => import('@/modules/animations/success-scan.json'),
  EMPTY_CHAT: () => import('@/modules/animations/empty-chat.json'),
  GREETING: () => import('@/modules/animations/greeting.json'),
  EMPTY_BOOK: () => import('@/modules/animations/empty-book.json'),
};

/**
 * The annotation checks that the data in each file fits `AnimationData`, while a misspelt name
 * still fails to compile.
 */
export const LottieAnimations: Readonly<Record<keyof typeof files, AnimationFile>> = files;
