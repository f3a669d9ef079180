// Shows the sample school on Firebase's emulators, under the project's own access rules, to journeys in the browser.
import { readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { fromText, toText } from '../app/platform/cloud/text';
import type { Fields } from '../app/platform/cloud/types';
import { emulatorPages, EMULATORS } from '../scripts/emulatorSettings.mjs';
import { createAccountService } from './accountService';
import { accountsAddress, asOffice, documentsFor, emulators, putAccounts, putDocuments, setRules } from './emulators';
import { Engine } from './engine';
import { HOME, sampleAccounts, sampleSchool } from './sampleSchool';
import { createSchoolServer } from './server';

const PROJECT = 'demo-school';
const port = Number(process.env.PORT ?? 4400);

// Files, films, viewers and faults are those of the local cloud.
const engine = new Engine();
const accountService = createAccountService(emulators.auth, () => engine.faults.accounts).listen(0);
const { port: accountPort } = accountService.address() as AddressInfo;

/** What stands in the built pages and in the sample's documents, and where it is now. */
const places = Object.entries({ ...emulators, auth: `localhost:${accountPort}` }).map(([name, place]) => [
  EMULATORS[name as keyof typeof emulators],
  place.replace('127.0.0.1', 'localhost'),
]);
const withPlaces = (text: string) =>
  [[HOME, `http://localhost:${port}`], ...places].reduce(
    (so, [name = '', place = '']) => so.replaceAll(name, place),
    text,
  );

const office = documentsFor('owner', PROJECT);

async function layOut() {
  await asOffice('DELETE', `${emulators.documents}/emulator/v1/projects/${PROJECT}/databases/(default)/documents`);
  const school = fromText(withPlaces(toText(sampleSchool().documents)));
  await putDocuments(office, school as Readonly<Record<string, Fields>>);
  await putAccounts(sampleAccounts());
}

engine.startOver(sampleSchool());
const school = createSchoolServer(engine, { pages: emulatorPages, files: 'test-results/files' });

const server = createServer(async (request, response) => {
  const path = request.url ?? '/';
  if (path === '/control/reset') {
    await layOut();
    engine.startOver(sampleSchool());
    response.end('{}');
  } else if (path === '/control/accounts') {
    for (const { uid, disabled, ...account } of JSON.parse(await text(request))) {
      await asOffice('POST', `${accountsAddress}:update`, { localId: uid, disableUser: !!disabled, ...account });
    }
    response.end('{}');
  } else if (path.endsWith('.js')) {
    const script = await readFile(join(emulatorPages, path), 'utf8').catch(() => '');
    response.writeHead(script ? 200 : 404, { 'Content-Type': 'text/javascript' }).end(withPlaces(script));
  } else school.emit('request', request, response);
});

void setRules(PROJECT, readFileSync('firestore.rules', 'utf8')).then(() => server.listen(port));
