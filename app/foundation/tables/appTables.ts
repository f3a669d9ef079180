export { PRESENT_STATUS } from './attendanceTables';

/** Fixed documents of the school. */
export const APPS = {
  /** The grade whose subjects and videos stand on the video tab. */
  K12: '0V7j04VwkUVSKmQmfTrO',
} as const;

export const MESSAGE = { WELL_DONE: 'Well done', TRY_AGAIN: 'Try again!' } as const;
