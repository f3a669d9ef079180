import type { Maybe } from '@/foundation/records';
import { CloudError } from '@/platform/cloud';
import { settings } from '@/settings';
import { fetchInTime } from './fetchInTime';

// The meeting service, and the school's own service that may open meetings there. Every failure is a `CloudError`, also
// when no answer comes.

interface Room {
  /** The number of the meeting. */
  readonly id: string | number;
  readonly password: string;
}

interface MeetingUser {
  readonly id: string;
  readonly userName?: string;
  readonly displayName?: string;
}

async function ask<Answer>(address: string, bearer?: string, body?: object): Promise<Answer> {
  const answer = await fetchInTime(address, {
    method: body ? 'POST' : 'GET',
    headers: {
      ...(bearer && { Authorization: `Bearer ${bearer}` }),
      ...(body && { 'Content-type': 'application/json' }),
    },
    body: body && JSON.stringify(body),
  });
  if (!answer.ok) throw new CloudError('denied');
  return answer.json() as Promise<Answer>;
}

/** A token by which the other calls prove that they come from the school. */
export async function signJWT(): Promise<string> {
  const key = new URLSearchParams({ apiKey: settings.meetingKey });
  return (await ask<{ token: string }>(`${settings.meetingHelper}?${key}`)).token;
}

export const zoomCreateUser = (username: string, givenName: string, familyName: string, bearer: string) =>
  ask<MeetingUser>(`${settings.meetingHelper}/createUser`, bearer, { username, givenName, familyName });

const createMeeting = (userId: string, bearer: string, topic: string) =>
  ask<Room>(`${settings.meetingHelper}/createRoom`, bearer, { userId, Topic: topic });

/** A token that lets a person in as the host. */
async function getZoomAccessToken(bearer: string, userId: string): Promise<string> {
  const address = `${settings.meetingApi}/v2/users/${encodeURIComponent(userId)}/token?ttl=3600&type=zak`;
  return (await ask<{ token: string }>(address, bearer)).token;
}

/** Opens a meeting for this user, with the token for its host. */
export async function startNewMeeting(topic: Maybe<string>, userId: string) {
  const bearer = await signJWT();
  const room = await createMeeting(userId, bearer, topic || 'roomName');
  return { room, hostToken: await getZoomAccessToken(bearer, userId) };
}
