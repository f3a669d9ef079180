// Checks types, lint, imports and format side by side, and shows what each found once it is through.
import { sideBySide } from './sideBySide.mjs';

await sideBySide(
  'tsc --pretty',
  'tsc --pretty -p tsconfig.browser.json',
  'eslint --max-warnings 0 --concurrency auto .',
  'node scripts/circles.mjs',
  'prettier --check --log-level warn .',
);
