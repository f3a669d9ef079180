// Looks at the build for real schools, whose first script has to stay small.
import { emulatorPages } from './emulatorSettings.mjs';
import { firstScript, MOST_SCRIPT } from './firstScript.mjs';

const size = Math.ceil(await firstScript(emulatorPages));
console.log(`On Firebase the first page comes with ${size} KB of script, ${MOST_SCRIPT} at most.`);
if (size > MOST_SCRIPT) {
  console.error('What only later pages use belongs to them: CONTRIBUTING.md says how.');
  process.exit(1);
}
