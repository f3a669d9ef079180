import { spawn } from 'node:child_process';

/** Starts the local cloud as `npm start` does, but on a free port, for tests that need their own school. */
export async function startSchool(settings: Readonly<Record<string, string>>) {
  const env = { ...process.env, ...settings, PORT: '0' };
  const school = spawn(process.execPath, ['--import', 'tsx', 'local-cloud/start.ts'], { env });
  const closed = new Promise((resolve) => school.once('exit', resolve));
  let printed = '';
  for (const stream of [school.stdout, school.stderr]) {
    stream.setEncoding('utf8').on('data', (text: string) => (printed += text));
  }
  const address = () => /http:\/\/localhost:\d+/.exec(printed)?.[0];
  while (!address()) {
    if (school.exitCode !== null) throw new Error(printed);
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
  return {
    address: address() ?? '',
    /** The output so far. */
    printed: () => printed,
    /** Stops it at once, in the middle of whatever it is doing. */
    kill() {
      school.kill('SIGKILL');
      return closed;
    },
  };
}
