import { strings, type TextKey } from '@/foundation/translator';
import { CloudError, type CloudErrorCode } from '@/platform/cloud';

const reasons: Readonly<Record<CloudErrorCode, TextKey>> = {
  'bad-credentials': 'wrongCodeOrPassword',
  closed: 'accountClosed',
  denied: 'schoolRefuses',
  'email-in-use': 'phoneNumberInUse',
  invalid: 'entryInvalid',
  'not-found': 'notThereAnyMore',
  offline: 'noConnection',
  'too-many-tries': 'tooManyTries',
  unknown: 'wentWrong',
  'weak-password': 'password6Char',
};

export const codeOf = (error: unknown) => (error instanceof CloudError ? error.code : 'unknown');

/** Says in a sentence why something failed. The message of an error is a code or a text for developers. */
export const failureText = (error: unknown): string => strings(reasons[codeOf(error)]);

/** Why an account can't be used now, although the password may be right. Undefined for all other reasons. */
export const accountText = (code?: CloudErrorCode): string | undefined =>
  code && ['closed', 'offline', 'too-many-tries'].includes(code) ? strings(reasons[code]) : undefined;
