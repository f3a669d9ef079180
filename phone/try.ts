import { createServer } from 'node:http';
import { test } from './kit';
import * as people from './people';
import type { Phone } from './phone';
import { picture } from './picture';

const port = Number(process.env.PORT ?? 4711);
const Order = (async () => {}).constructor as FunctionConstructor;

test('a phone that takes orders', async ({ startPhone, browser, file }) => {
  let phone: Phone;
  async function make(settings = {}) {
    await phone?.close();
    phone = await startPhone(settings);
  }
  await make();
  const tools = { make, people, file, shot: (name: string) => picture(phone, browser, name) };
  const server = createServer(async (request, response) => {
    let code = '';
    for await (const part of request) code += part;
    const order = new Order('phone', ...Object.keys(tools), code);
    const answer = await order(phone, ...Object.values(tools)).catch((error: Error) => error.stack);
    const broken = phone.failures.splice(0).map(({ kind, text }) => `${kind}: ${text}`);
    response.end(`${[answer ?? phone.reads(), ...broken].join('\n')}\n`);
  });
  server.listen(port, '127.0.0.1', () => console.log(`The phone waits at http://localhost:${port}`));
  await new Promise(() => {});
});
