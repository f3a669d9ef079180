import { documentRef } from '@/platform/cloud/values';

/** How long a placement test lasts and what its fees are. */
export const testingOptionRef = () => documentRef('testing_options', 'general');
