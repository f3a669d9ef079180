export { PRESENT_STATUS } from './attendanceTables';

/** Keys of documents that the school has fixed. */
export const APPS = {
  /** The grade whose subjects and videos are shown on the video tab. */
  K12: '0V7j04VwkUVSKmQmfTrO',
} as const;

export const MESSAGE = { WELL_DONE: 'Well done', TRY_AGAIN: 'Try again!' } as const;
