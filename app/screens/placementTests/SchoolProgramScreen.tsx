import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Campus } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { CloudError } from '@/platform/cloud';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { SchoolProgramView } from './SchoolProgramView';

export default observer(function SchoolProgramScreen() {
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'SCHOOL_PROGRAM'>>();
  const { auth, testing } = useStores();
  const [problem, setProblem] = useState<'failed' | 'offline'>();

  const load = useCallback(async () => {
    setProblem(undefined);
    await testing.fetchSchoolCampus().catch((error) => {
      logFailure('campuses', error);
      setProblem(error instanceof CloudError && error.code === 'offline' ? 'offline' : 'failed');
    });
  }, [testing]);
  useEffect(() => void load(), [load]);

  const choose = (campus: Campus) => {
    params.onSelectedCampus?.(campus);
    navigation.goBack();
  };
  return (
    <SchoolProgramView
      language={auth.language}
      campuses={testing.schoolPrograms}
      loading={testing.loadingFetchSchoolProgram}
      problem={problem}
      onChoose={choose}
      onRetry={load}
      onBack={navigation.goBack}
    />
  );
});
