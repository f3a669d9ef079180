import { randomInt } from 'node:crypto';
import { pageOf, plain } from './outsidePage';
import type { Page } from './viewer';

// Replaces the meeting service, and the school's own service that may open meetings there.

const KEY = 'key-of-the-local-cloud';
const TOKEN = 'token-of-the-local-cloud';

/** The people in each meeting since the start. */
const guests = new Map<string, Set<string>>();

/** The page of a meeting: `s/` for its host, `j/` for all others. */
export function meetingPage(path: string, asked: URLSearchParams): Page | null {
  const [, door, number = ''] = /^([sj])\/(\d+)$/.exec(path) ?? [];
  if (!door) return null;
  if (!asked.get(door === 's' ? 'zak' : 'pwd'))
    return pageOf(403, '<h1>This meeting is closed. · ការប្រជុំនេះបិទហើយ។</h1>');
  const names = guests.get(number) ?? new Set();
  guests.set(number, names.add(`${asked.get('uname')}${door === 's' ? ' (host)' : ''}`));
  const people = [...names].map((name) => `<li>${plain(name)}</li>`).join('');
  return pageOf(200, `<h1>Meeting · ការប្រជុំ ${number}</h1><ul>${people}</ul>`);
}

/** Answers the app in place of these services. Null if the key or token is wrong. */
export function answerMeeting(
  path: string,
  asked: URLSearchParams,
  bearer: string | undefined,
  body: Readonly<Record<string, string>>,
): object | null {
  if (path === 'helper') return asked.get('apiKey') === KEY ? { token: TOKEN } : null;
  if (bearer !== `Bearer ${TOKEN}`) return null;
  if (path === 'helper/createUser') {
    return {
      id: `user_${randomInt(1e9)}`,
      userName: body.username,
      displayName: `${body.givenName} ${body.familyName}`,
    };
  }
  if (path === 'helper/createRoom') {
    return { id: randomInt(1e9, 1e10), password: String(randomInt(1e5, 1e6)), topic: body.Topic };
  }
  return /^api\/v2\/users\/[^/]+\/token$/.test(path) ? { token: `host-${randomInt(1e9)}` } : null;
}
