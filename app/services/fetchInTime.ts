import { offline, withPatience } from '@/platform/cloud/patience';

const PATIENCE = 15_000;

/** Like `fetch`, but fails with a `CloudError` when the service can't be reached or does not answer in time. */
export const fetchInTime = (address: string, request: RequestInit): Promise<Response> =>
  withPatience(fetch(address, request).catch(offline), offline, PATIENCE);
