import { useRoute, type RouteProp } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { TermListView } from './TermListView';

export default observer(function TermListScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'TERM_LIST'>>();

  const reading = useLoad('terms', student.fetchOnlineTerm);

  return (
    <TermListView
      sections={student.allTermAsSection}
      reading={reading}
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
