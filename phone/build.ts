import type { FullConfig } from '@playwright/test';
import { sideBySide } from '../scripts/sideBySide.mjs';

/** Builds the apps that the tests start, unless they are up to date. */
export default ({ metadata }: FullConfig) =>
  sideBySide(...metadata.apps.map((app: string) => `node scripts/build.mjs ${app}`));
