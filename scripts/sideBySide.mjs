import { spawn } from 'node:child_process';

const run = (command) =>
  new Promise((resolve) => {
    let said = '';
    const program = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
    for (const stream of [program.stdout, program.stderr])
      stream.setEncoding('utf8').on('data', (text) => (said += text));
    program.on('close', (code) => {
      // A program that was killed has no code.
      const isPassed = code === 0;
      if (!isPassed) console.error(`${command}\n${said}`);
      resolve(isPassed);
    });
  });

/** Runs these commands at the same time, and ends the program if one of them fails. */
export async function sideBySide(...commands) {
  const passed = await Promise.all(commands.map(run));
  if (!passed.every(Boolean)) process.exit(1);
}
