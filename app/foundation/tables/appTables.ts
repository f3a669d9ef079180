export { PRESENT_STATUS } from './attendanceTables';

/**
 * `as const` keeps both texts as literal types, not plain strings.
 */
export const MESSAGE = { WELL_DONE: 'Well done', TRY_AGAIN: 'Try again!' } as const;
