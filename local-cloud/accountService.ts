import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { text } from 'node:stream/consumers';
import type { Faults } from './engine';

type Fault = NonNullable<Faults['accounts']>;

/** What Google's account service answers to everything when it is busy, and to a sign-in after many wrong ones. */
const REFUSALS: Readonly<Record<Fault, { asked: RegExp; code: number; message: string; status?: string }>> = {
  busy: { asked: /./, code: 503, message: 'The service is currently unavailable.', status: 'UNAVAILABLE' },
  'too-many-tries': {
    asked: /:signInWithPassword/,
    code: 400,
    message:
      'TOO_MANY_ATTEMPTS_TRY_LATER : Access to this account has been temporarily disabled due to many failed login ' +
      'attempts. You can immediately restore it by resetting your password or you can try again later.',
  },
};

/** Browsers ask from the address of the app. */
const FROM_ANYWHERE = { 'access-control-allow-origin': '*', 'content-type': 'application/json' };

/** Stands between the two tokens of a visit: the one that renews it and the one that proves it. */
const AND = ' ';

/** Seconds. Devices renew a visit five minutes before, so that they hear after ten seconds that it has ended. */
const LIFE = '310';

/** The device gets both tokens as the one that renews, so that it can be told from those of other visits. */
function withProof(content: string): string {
  const answer = JSON.parse(content);
  if (answer.refreshToken) {
    answer.refreshToken += AND + answer.idToken;
    answer.expiresIn = LIFE;
  }
  if (answer.refresh_token) {
    answer.refresh_token += AND + answer.id_token;
    answer.expires_in = LIFE;
  }
  return JSON.stringify(answer);
}

/**
 * Stands before Firebase's emulator of the account service and answers as the real one where that differs. The emulator
 * is never busy, and renews a visit also when the account has a new password or is gone.
 */
export function createAccountService(emulator: string, fault: () => Faults['accounts']): Server {
  const ask = (path: string, method = 'POST', headers: Record<string, string> = {}, body?: string) =>
    fetch(`http://${emulator}${path}`, { method, headers, body });

  async function renew(path: string, type: string, body: URLSearchParams) {
    const [token = '', idToken] = (body.get('refresh_token') ?? '').split(AND);
    const lookup = '/identitytoolkit.googleapis.com/v1/accounts:lookup?key=any';
    const known = await ask(lookup, 'POST', { 'Content-Type': 'application/json' }, JSON.stringify({ idToken }));
    body.set('refresh_token', token);
    return known.ok ? ask(path, 'POST', { 'Content-Type': type }, String(body)) : known;
  }

  async function answer({ url = '', method, headers }: IncomingMessage, body: string, response: ServerResponse) {
    const refusal = method !== 'OPTIONS' && REFUSALS[fault() as Fault];
    if (refusal && refusal.asked.test(url)) {
      const { asked: _asked, ...error } = refusal;
      return response.writeHead(error.code, FROM_ANYWHERE).end(JSON.stringify({ error }));
    }
    const { host: _host, connection: _connection, 'content-length': _length, ...own } = headers;
    const given =
      url.includes('/v1/token') && body
        ? await renew(url, headers['content-type'] ?? '', new URLSearchParams(body))
        : await ask(url, method, own as Record<string, string>, body || undefined);
    const content = await given.text();
    const kept = [...given.headers].filter(([name]) => /^(access-control|content-type)/.test(name));
    response
      .writeHead(given.status, { ...Object.fromEntries(kept), ...FROM_ANYWHERE })
      .end(content.startsWith('{') ? withProof(content) : content);
  }

  return createServer((request, response) => {
    text(request)
      .then((body) => answer(request, body, response))
      .catch((error) => response.writeHead(500).end(String(error)));
  });
}
