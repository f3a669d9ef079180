import { useIsFocused } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { BackHandler } from 'react-native';
import { appCampusRef } from '@/foundation/refs/cloudRefs';
import { ARRAY_SUBJECT_DATA_DEZ, ARRAY_SUBJECT_DATA_IEP } from '@/foundation/tables/commonTables';
import type { TestingRegistration } from '@/foundation/records';
import { documentIn } from '@/platform/cloud/values';
import { holdPhoneUpright } from '@/platform/orientation';
import { setCountDownClock } from '@/services/appStorage';
import { useStores } from '@/stores';
import { useTestRun } from '@/stores/placementTest';
import { minutesOf } from '@/stores/placementTest/parts';
import { rootNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { useTypesetter } from '@/ui/useTypesetter';
import { useDocument } from '@/views/useDocument';
import { StudentInformationView } from './StudentInformationView';
import { TestingInformationView } from './TestingInformationView';

/** The page from which a part of the test is started. */
export default observer(function PlacementTestInfoScreen() {
  const test = useStores().testing.testingAccount;
  useEffect(holdPhoneUpright, []);
  useEffect(() => {
    if (!test) rootNavigation.navigate('CLASSROOM_TAB');
  }, [test]);
  useButtonHeld();
  return test && <Information test={test} />;
});

/** On phones the back button does nothing here. In browsers it leaves the page. */
function useButtonHeld() {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const { remove } = BackHandler.addEventListener('hardwareBackPress', () => true);
    return remove;
  }, [isFocused]);
}

const Information = observer(function Information({ test }: { test: TestingRegistration }) {
  const { student, testing } = useStores();
  const run = useTestRun();
  const { isDEZTesting, isIEPTesting, testingOption } = testing;
  const campus = useDocument(documentIn(appCampusRef(), test.campus?.key));
  const reading = useLoad('questions', run.fetchQuestions);
  useTypesetter(run.tests);
  const isKnown = !reading.loading && !reading.refreshing && !reading.problem;
  const minutes = minutesOf(testingOption, isDEZTesting || isIEPTesting);
  useEffect(() => void setCountDownClock(60 * minutes), [minutes]);
  useEffect(() => {
    run.isSeen = true;
  }, [run]);

  async function start() {
    if (await run.startTest(rootNavigation)) return;
    const way = await run.leadBack(rootNavigation);
    if (way === 'info') reading.onRetry();
    else if (!way || way === 'over') rootNavigation.navigate('CLASSROOM_TAB');
  }
  const shared = {
    test,
    campus,
    isBusy: run.loadingStartTest || (!isKnown && !reading.problem),
    onBack: () => rootNavigation.navigate('MAIN_TAB'),
    onCampus: () => campus && rootNavigation.navigate('VIEW_CAMPUS', { data: campus }),
  };
  if (isKnown && !run.tests.length) {
    const key = test.student?.key ?? student.uid ?? '';
    return <StudentInformationView {...shared} onDone={() => run.onDone(rootNavigation, key)} />;
  }
  return (
    <TestingInformationView
      {...shared}
      subjects={isDEZTesting ? ARRAY_SUBJECT_DATA_DEZ : isIEPTesting ? ARRAY_SUBJECT_DATA_IEP : null}
      minutes={minutes}
      reading={reading}
      canStart={isKnown}
      onStart={start}
    />
  );
});
