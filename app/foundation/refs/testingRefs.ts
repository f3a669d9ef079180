import { documentRef } from '@/platform/cloud/values';
import type { TestingOptions } from '../records';

/** How long a placement test lasts and what its fees are. */
export const testingOptionRef = () => documentRef<TestingOptions>('testing_options', 'general');
