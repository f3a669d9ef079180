import { Awaited } from './Awaited';
import { Busy } from './Busy';
import { useIsLate } from './BusySign';
import { TitleHeaderBar } from './headers/TitleHeaderBar';
import { Page } from './Page';
import type { Reading } from './useLoad';

/** Stands in place of a page whose code is still to come. `goBack` is missing on the main tabs. */
export function ComingPage({ goBack, ...reading }: Reading & { goBack?: () => unknown }) {
  const isLate = useIsLate(true);
  return (
    <Page bar={goBack && <TitleHeaderBar goBack={goBack} />}>
      <Awaited {...reading}>{isLate && <Busy />}</Awaited>
    </Page>
  );
}
