import { useRoute, type RouteProp } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { TermListView } from './TermListView';

export default observer(function TermListScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'TERM_LIST'>>();

  useEffect(() => void student.fetchOnlineTerm(), [student]);

  return (
    <TermListView
      sections={student.allTermAsSection}
      loading={student.loadingAllTermAsSection}
      goBack={navigation.goBack}
      onTerm={(term) =>
        student.fetchSelectTerm(term, () => {
          params?.fetchTeacherSchedules?.(term.key);
          navigation.goBack();
        })
      }
    />
  );
});
