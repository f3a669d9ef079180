import { documentRef } from '@/platform/cloud/values';

/** Firebase takes ids of up to 1500 bytes, and a letter has up to 4. The birthday stands at the end, so that is kept. */
const LONGEST = 300;

/**
 * When a person last registered for a placement test, by the `unique_code` of their registrations. Guests read it, so it
 * tells nothing else.
 */
export const registeredRef = (code: string) =>
  documentRef<{ readonly create_date?: Date }>(
    'testing_registered',
    [...code].slice(-LONGEST).join('').replace(/\//g, '%2F'),
  );
