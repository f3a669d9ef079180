// Checks types, lint and format at the same time, and prints the result of each as soon as it is done.
import { spawn } from 'node:child_process';

const checks = [
  'tsc --pretty',
  'tsc --pretty -p tsconfig.browser.json',
  'eslint --max-warnings 0 --concurrency auto .',
  'prettier --check --log-level warn .',
];

const run = (check) =>
  new Promise((resolve) => {
    let found = '';
    const program = spawn(check, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
    for (const stream of [program.stdout, program.stderr])
      stream.setEncoding('utf8').on('data', (text) => (found += text));
    program.on('close', (code) => {
      if (code) console.error(`${check}\n${found}`);
      resolve(code);
    });
  });

const codes = await Promise.all(checks.map(run));
process.exit(codes.some(Boolean) ? 1 : 0);
