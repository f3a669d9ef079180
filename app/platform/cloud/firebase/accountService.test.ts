import { askForAccounts } from './accountService';

const LOOKUP = 'https://identitytoolkit.googleapis.com/v1/accounts:lookup?key=any';
const RENEWAL = 'https://securetoken.googleapis.com/v1/token?key=any';
const SIGN_IN = 'https://identitytoolkit.googleapis.com/v1/accounts:signInWithPassword?key=any';
const QUOTA =
  "Quota exceeded for quota metric 'Identity Toolkit API requests' and limit 'Requests per minute' of service 'identitytoolkit.googleapis.com'.";
const OVER = 'TOKEN_EXPIRED';

/** What the service answers, and what the library hears: null for a lost connection. */
const answers: [string, number, string, string | null][] = [
  [LOOKUP, 429, QUOTA, null],
  [LOOKUP, 403, QUOTA, null],
  [LOOKUP, 400, 'QUOTA_EXCEEDED : Exceeded quota for getting account information.', null],
  [LOOKUP, 503, 'The service is currently unavailable.', null],
  [RENEWAL, 503, 'The service is currently unavailable.', null],
  [RENEWAL, 500, 'Internal error encountered.', null],
  [LOOKUP, 400, 'TOKEN_EXPIRED', OVER],
  [LOOKUP, 400, 'INVALID_ID_TOKEN', OVER],
  [LOOKUP, 400, 'USER_NOT_FOUND', OVER],
  [RENEWAL, 400, 'TOKEN_EXPIRED', OVER],
  [RENEWAL, 400, 'USER_DISABLED', OVER],
  [RENEWAL, 400, 'INVALID_REFRESH_TOKEN', OVER],
  [SIGN_IN, 503, 'The service is currently unavailable.', 'The service is currently unavailable.'],
  [SIGN_IN, 400, 'USER_DISABLED', 'USER_DISABLED'],
];

afterEach(() => jest.restoreAllMocks());

test.each(answers)('%s answers %i %s', async (address, status, message, heard) => {
  const answer = new Response(JSON.stringify({ error: { code: status, message } }), { status });
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(answer);
  const told = askForAccounts(address).then(
    async (given) => (await given.json()).error.message,
    (error) => (error instanceof TypeError ? null : error),
  );
  expect(await told).toBe(heard);
});
