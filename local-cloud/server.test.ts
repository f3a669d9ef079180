import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { WebSocket } from 'ws';
import type { Ask, Reply } from '../app/platform/cloud/local/protocol';
import { until } from '../app/platform/cloud/until';
import { documentRef } from '../app/platform/cloud/values';
import { startSchool } from './startSchool';

const folder = mkdtempSync(join(tmpdir(), 'school-'));
let school: Awaited<ReturnType<typeof startSchool>>;
let home: string;

async function open() {
  school = await startSchool({ SCHOOL_DATA: folder });
  home = school.address;
}

async function control(method: string, path: string, body?: unknown) {
  const answer = await fetch(`${home}/control/${path}`, { method, body: JSON.stringify(body) });
  return answer.ok ? answer.json() : answer.status;
}

/** Connects a device. */
async function connect(hear: (reply: Reply) => void) {
  const line = new WebSocket(home.replace('http', 'ws'));
  line.on('message', (text) => hear(JSON.parse(String(text))));
  line.on('error', () => {});
  await new Promise((resolve) => line.once('open', resolve).once('close', resolve));
  return { line, ask: (ask: Ask) => line.send(JSON.stringify(ask)) };
}

beforeAll(open);
afterAll(() => school.kill());

test('killed in the middle of a hundred writes, the school keeps each confirmed one and no half of any', async () => {
  const confirmed: number[] = [];
  let killed: Promise<unknown> | undefined;
  const { line, ask } = await connect(({ id }) => {
    confirmed.push(id);
    if (confirmed.length === 40) killed = school.kill();
  });
  for (let id = 1; id <= 100; id++) {
    const halves = ['first', 'second'].map((half) => ({
      set: documentRef(half, `${id}`),
      fields: { text: 'ក'.repeat(5000) },
    }));
    ask({ id, call: 'write', args: [`write ${id}`, halves] });
  }
  await until(() => !!killed);
  await killed;
  line.terminate();
  await open();
  expect(school.printed()).toContain('as it was left');

  const [first, second] = await Promise.all(['first', 'second'].map((half) => control('GET', `documents/${half}`)));
  const ids = first.map(({ id }: { id: string }) => Number(id));
  expect(ids).toEqual(expect.arrayContaining(confirmed));
  expect(first).toEqual(second);
});

test('documents, accounts and the clock are set from outside', async () => {
  const time = { $time: 1767225600000 };
  const lesson = { title: 'Algebra', at: time, by: { $ref: 'employees/E1' }, place: { $geo: [11.55, 104.92] } };
  await control('PUT', 'documents', { 'lessons/a': lesson, 'lessons/b': {} });
  await control('PUT', 'documents', { 'lessons/b': null, 'lessons/a/pages/1': {} });
  expect(await control('GET', 'documents/lessons/a')).toEqual(lesson);
  expect(await control('GET', 'documents/lessons')).toEqual([{ id: 'a', fields: lesson }]);
  expect(await control('GET', 'documents/lessons/b')).toBe(404);
  expect(await control('PUT', 'documents', { lessons: {} })).toBe(400);

  await control('PUT', 'accounts', [{ uid: 'u1', email: 'Dara@school.test', password: 'classroom' }]);
  await control('POST', 'clock', { offsetMs: 3_600_000 });
  const replies: Reply[] = [];
  const { line, ask } = await connect((reply) => replies.push(reply));
  ask({ id: 1, call: 'signIn', args: ['dara@SCHOOL.test', 'classroom'] });
  ask({ id: 2, call: 'updatePresence', args: ['status/u1', { status: 'online', timestamp: { $do: 'time' } }] });
  await until(() => replies.length === 2);
  expect(replies[0]?.value).toEqual({ uid: 'u1', email: 'dara@school.test' });
  const { timestamp } = await control('GET', 'presence/status/u1');
  expect(Math.round((timestamp - Date.now()) / 60_000)).toBe(60);

  await control('DELETE', 'accounts/u1');
  ask({ id: 3, call: 'watchVisit', args: ['u1'] });
  await until(() => replies.length === 3);
  expect(replies[2]?.value).toBeNull();
  line.terminate();
});

test('faults: refused writes and uploads, and no line at all', async () => {
  await control('POST', 'faults', { failWrites: 1, failUploads: 1 });
  const replies: Reply[] = [];
  const { line, ask } = await connect((reply) => replies.push(reply));
  for (const id of [1, 2])
    ask({ id, call: 'write', args: [`fault ${id}`, [{ set: { $ref: 'faults/a' }, fields: {} }]] });
  await until(() => replies.length === 2);
  expect(replies).toEqual([
    { id: 1, error: 'denied' },
    { id: 2, value: [{}] },
  ]);
  const upload = () => fetch(`${home}/files/a.txt`, { method: 'PUT', body: 'text' });
  expect([(await upload()).status, (await upload()).status]).toEqual([403, 200]);

  await control('POST', 'faults', { offline: true });
  await until(() => line.readyState === WebSocket.CLOSED);
  expect((await connect(() => {})).line.readyState).not.toBe(WebSocket.OPEN);
  await expect(upload()).rejects.toThrow();
  await control('POST', 'faults', { offline: false });
  const again = await connect(() => {});
  expect(again.line.readyState).toBe(WebSocket.OPEN);
  again.line.terminate();
});

test('a stored picture is there in parts, under the names of its small copies, and until it is deleted', async () => {
  const path = 'photo/រូប ថត.v2.jpg';
  const content = 'a picture of 28 letters here';
  const headers = { 'Content-Type': 'image/jpeg' };
  await fetch(`${home}/files/${encodeURIComponent(path)}`, { method: 'PUT', body: content, headers });
  const replies: Reply[] = [];
  const { line, ask } = await connect((reply) => replies.push(reply));
  ask({ id: 1, call: 'addressOf', args: [path] });
  await until(() => replies.length === 1);
  const address = `${home}${replies[0]?.value}`;
  expect(address).toContain(`/o/${encodeURIComponent(path)}?`);

  const get = async (from: string, range = '') => {
    const answer = await fetch(from, { headers: range ? { Range: range } : {} });
    return [answer.status, answer.headers.get('content-type'), await answer.text()];
  };
  expect(await get(address)).toEqual([200, 'image/jpeg', content]);
  expect(await get(address, 'bytes=2-8')).toEqual([206, 'image/jpeg', 'picture']);
  expect(await get(address, 'bytes=-4')).toEqual([206, 'image/jpeg', 'here']);
  expect((await get(address, 'bytes=28-'))[0]).toBe(416);
  const small = encodeURIComponent('photo/thumbs/រូប ថត.v2_200x200.jpg');
  expect(await get(address.replace(/\/o\/[^?]+/, `/o/${small}`))).toEqual([200, 'image/jpeg', content]);
  expect(await control('GET', 'files')).toContainEqual({ path, type: 'image/jpeg', size: 28 });

  ask({ id: 2, call: 'deleteFile', args: [path] });
  ask({ id: 3, call: 'addressOf', args: [path] });
  await until(() => replies.length === 3);
  expect(replies[2]).toEqual({ id: 3, error: 'not-found' });
  expect((await get(address))[0]).toBe(404);
  line.terminate();
});

test.each(['text/html', 'TEXT/HTML', 'text/xsl', 'IMAGE/SVG+XML', 'image/png, text/html', 'application/xhtml+xml'])(
  'a stored file of the type %s runs nothing',
  async (type) => {
    await fetch(`${home}/files/page`, { method: 'PUT', body: '<script>', headers: { 'Content-Type': type } });
    expect((await fetch(`${home}/files/o/page`)).headers.get('content-security-policy')).toBe('sandbox');
  },
);

test('the sample school has its files, and documents are shown as pages', async () => {
  await control('POST', 'reset', { school: 'sample' });
  const { fileUrl } = await control('GET', 'documents/students/student_1001');
  expect(fileUrl).toMatch(`${home}/files/o/people%2F`);
  expect((await fetch(fileUrl)).headers.get('content-type')).toBe('image/svg+xml');
  expect((await fetch(`${home}/files/o/shared%2Favatar-account.svg?alt=media`)).status).toBe(200);

  const pageOf = async (path: string) => {
    const address = `${home}/files/o/${encodeURIComponent(path)}?alt=media`;
    const answer = await fetch(`${home}/viewer?url=${encodeURIComponent(address)}`);
    return [answer.status, await answer.text()];
  };
  expect(await pageOf('samples/homework-way-to-school.docx')).toEqual([
    200,
    expect.stringContaining('My way to school'),
  ]);
  expect(await pageOf('samples/lesson-pythagoras.pdf')).toEqual([200, expect.stringContaining('/viewer/pdf.mjs')]);
  expect((await fetch(`${home}/viewer/legacy/build/pdf.min.mjs`)).headers.get('content-type')).toMatch('javascript');
  expect((await pageOf('samples/none.pdf'))[0]).toBe(404);
  for (const missing of ['_expo/static/gone.js', 'assets/gone'])
    expect((await fetch(`${home}/${missing}`)).status).toBe(404);
});
