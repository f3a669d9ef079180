import { CloudError, type CloudErrorCode } from '../types';

const CODES: Readonly<Record<string, CloudErrorCode>> = {
  aborted: 'offline',
  'account-exists-with-different-credential': 'email-in-use',
  cancelled: 'offline',
  'captcha-check-failed': 'denied',
  'code-expired': 'bad-credentials',
  'deadline-exceeded': 'offline',
  'email-already-in-use': 'email-in-use',
  'failed-precondition': 'invalid',
  internal: 'offline',
  'invalid-argument': 'invalid',
  'invalid-credential': 'bad-credentials',
  'invalid-email': 'invalid',
  'invalid-phone-number': 'invalid',
  'invalid-verification-code': 'bad-credentials',
  'missing-email': 'invalid',
  'missing-password': 'bad-credentials',
  'missing-phone-number': 'invalid',
  'missing-verification-code': 'bad-credentials',
  'network-request-failed': 'offline',
  'not-found': 'not-found',
  'object-not-found': 'not-found',
  'operation-not-allowed': 'denied',
  'permission-denied': 'denied',
  'quota-exceeded': 'too-many-tries',
  'requires-recent-login': 'bad-credentials',
  'resource-exhausted': 'too-many-tries',
  'retry-limit-exceeded': 'offline',
  'session-expired': 'bad-credentials',
  timeout: 'offline',
  'too-many-requests': 'too-many-tries',
  // The library has no valid token at the moment. Phones say so too when the account service is busy.
  unauthenticated: 'offline',
  unauthorized: 'denied',
  unavailable: 'offline',
  'user-disabled': 'closed',
  'user-mismatch': 'bad-credentials',
  'user-not-found': 'bad-credentials',
  'user-token-expired': 'bad-credentials',
  'weak-password': 'weak-password',
  'wrong-password': 'bad-credentials',
};

/** The library's own codes come as `auth/wrong-password`, `unavailable` or `PERMISSION_DENIED`. */
export function toCloudError(error: unknown): CloudError {
  if (error instanceof CloudError) return error;
  const { code, name } = Object(error);
  const own = String(code).replace(/^.*\//, '').replace(/_/g, '-').toLowerCase();
  const unfetched = name === 'AsyncRequireError';
  return new CloudError(CODES[own] ?? (unfetched ? 'offline' : 'unknown'), { cause: error });
}

/** Whether somebody else has changed a document while a transaction was using it. */
export const isOvertaken = (error: unknown) =>
  /aborted|already-exists|failed-precondition/.test(String(Object(Object(error).cause ?? error).code));

export const failed = (error: unknown): never => {
  throw toCloudError(error);
};
