import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { watchAppState } from '@/platform/appState';
import { holdPhoneUpright } from '@/platform/orientation';
import { useTestRun } from '@/stores/placementTest';
import { PAGES_OF_PART } from '@/stores/placementTest/leading';
import { LottieLoader } from '@/ui/LottieLoader';
import { Message } from '@/ui/Message';
import { rootNavigation, useHeldPage } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { useLoad } from '@/ui/useLoad';
import { PlacementTestBody } from './PlacementTestBody';

/** The running part of a placement test. Only the next page can replace it. */
export default observer(function PlacementTestScreen() {
  const run = useTestRun();
  const { part } = run;
  const reading = useLoad('placement test', async () => {
    const way = await run.fetchStudentPlacementTest();
    if (way === 'info') rootNavigation.replaceFrom(PAGES_OF_PART, 'PLACE_MENT_TEST_INFO');
    else if (way !== 'runner') rootNavigation.navigate('CLASSROOM_TAB');
  });
  useHeldPage(!!part);
  useEffect(holdPhoneUpright, []);
  useEffect(() => watchAppState((state) => state === 'background' && void run.sendTexts()), [run]);
  useEffect(() => (part ? run.followPart(part, rootNavigation) : undefined), [run, part]);

  if (part) return <PlacementTestBody part={part} />;
  return (
    <Page>{reading.problem ? <Message kind={reading.problem} onRetry={reading.onRetry} /> : <LottieLoader />}</Page>
  );
});
