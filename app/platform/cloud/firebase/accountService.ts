/** What the library asks by itself to find out whether a visit goes on. */
const ASKS_FOR_VISIT = /\/accounts:lookup\b|\/v1\/token\b/;
/** The visit has ended: the account has a new password, was closed or was removed. */
const IS_OVER = /^(TOKEN_EXPIRED|USER_DISABLED|USER_NOT_FOUND|INVALID_ID_TOKEN|INVALID_REFRESH_TOKEN)\b/;
/** The one of these after which the library always signs out. */
const OVER = JSON.stringify({ error: { message: 'TOKEN_EXPIRED' } });

/**
 * Asks the account service for the library. When the app starts, that signs people out after each refusal, also when the
 * service is only busy, but not after a lost connection. So an answer that ends no visit is made one.
 */
export const askForAccounts: typeof fetch = async (...request) => {
  const answer = await fetch(...request);
  if (answer.ok || !ASKS_FOR_VISIT.test(String(request[0]))) return answer;
  const { error } = await answer.json();
  if (IS_OVER.test(error?.message)) return new Response(OVER, { status: 400 });
  throw new TypeError(`The account service answers ${answer.status}.`);
};
