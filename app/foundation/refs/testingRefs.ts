import type { Query } from '@/platform/cloud/types';
import { documentRef } from '@/platform/cloud/values';
import type { TestingOptions, TestingRegistration } from '../records';

/** How long a placement test lasts and what its fees are. */
export const testingOptionRef = () => documentRef<TestingOptions>('testing_options', 'general');

/** Everybody who registered for a placement test. */
export const accountTestingRef = (): Query<TestingRegistration> => ({ collection: 'testing' });
