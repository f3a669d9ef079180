import { createServer } from 'node:http';
import { test } from './kit';
import * as people from './people';
import type { Phone } from './Phone';
import { picture } from './system/picture';

const port = Number(process.env.PORT ?? 4711);
const Order = (async () => {}).constructor as FunctionConstructor;

test('a phone that takes orders', async ({ start, file }) => {
  let phone: Phone;
  const renew = async (settings = {}) => (phone = await start(settings));
  await renew({ system: process.env.SYSTEM });
  const tools = { ...people, renew, file, shot: (name: string) => picture(phone, name) };
  const server = createServer(async (request, response) => {
    let code = '';
    for await (const part of request) code += part;
    const order = new Order('phone', ...Object.keys(tools), code);
    const answer = await order(phone, ...Object.values(tools)).catch((error: Error) => error.stack);
    response.end(`${[answer ?? phone.reads(), ...phone.failures.splice(0)].join('\n')}\n`);
  });
  server.listen(port, '127.0.0.1', () => console.log(`The phone waits at http://localhost:${port}`));
  // Otherwise a failure in the app that nobody waits for would end the phone.
  process.removeAllListeners('unhandledRejection').on('unhandledRejection', (error) => phone.fail(error));
  await new Promise(() => {});
});
