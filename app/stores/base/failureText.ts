import { strings, type TextKey } from '@/foundation/translator';
import { CloudError, type CloudErrorCode } from '@/platform/cloud';

const reasons: Readonly<Record<CloudErrorCode, TextKey>> = {
  'bad-credentials': 'wrongCodeOrPassword',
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
