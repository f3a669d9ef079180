import { canStart, isInUse, whenReplaced } from '@/platform/version';
import type { Stores } from '@/stores';

/** Milliseconds between two looks at whether the app can start anew. */
const PAUSE = 1000;

/**
 * When the school publishes another version, the files of this one are gone, and pages would wait for their code for
 * ever. Then the app starts anew by itself, once the device has everything that was typed.
 */
export const followVersions = (stores: Stores) =>
  whenReplaced(async (startAnew) => {
    const { exam, outbox } = stores;
    const isReady = async () => {
      if (isInUse()) return false;
      void exam.saveTypedAnswers();
      void stores.testRun?.sendTexts();
      return (await outbox.areKept()) && (await canStart()) && !isInUse();
    };
    while (!(await isReady())) await new Promise((resolve) => setTimeout(resolve, PAUSE));
    startAnew();
  });
