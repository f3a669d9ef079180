import { spawn } from 'node:child_process';

const run = (command) =>
  new Promise((resolve) => {
    let said = '';
    const program = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
    for (const stream of [program.stdout, program.stderr])
      stream.setEncoding('utf8').on('data', (text) => (said += text));
    program.on('close', (code) => {
      if (code) console.error(`${command}\n${said}`);
      resolve(code);
    });
  });

/** Runs these commands at the same time, and ends the program if one of them fails. */
export async function sideBySide(...commands) {
  const codes = await Promise.all(commands.map(run));
  if (codes.some(Boolean)) process.exit(1);
}
