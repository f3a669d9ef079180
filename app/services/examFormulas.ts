import { logFailure } from '@/foundation/log';
import { holdFormulas } from '@/foundation/questionContent';
import { fetchTypesetter } from '@/platform/formulas';
import { offline, withPatience } from '@/platform/cloud/patience';
import { comesFirst } from './turns';

/** Milliseconds that the start of an exam waits at most. On the line of a village it takes ten seconds. */
const PATIENCE = 20_000;

/**
 * Fetches what draws the formulas of an exam before anything else, if it has any. Wait for it before the clock of the
 * exam starts. It also ends when that did not work, since each formula asks for it again.
 */
export async function fetchForExam(questions: unknown): Promise<void> {
  if (!holdFormulas(questions)) return;
  await withPatience(comesFirst(fetchTypesetter()), offline, PATIENCE).catch((error) => logFailure('formulas', error));
}
