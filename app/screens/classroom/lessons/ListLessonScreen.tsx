import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useState } from 'react';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { ListLessonView } from '@/views/lessons/ListLessonView';

export default observer(function ListLessonScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const [failed, setFailed] = useState(false);
  const refresh = useCallback(async () => setFailed(!(await student.fetchRefreshLesson())), [student]);
  // The page below may have tried without a connection.
  useEffect(() => {
    if (!student.data.length && !student.loadingLesson) void refresh();
  }, [student, refresh]);
  return (
    <ListLessonView
      lessons={student.data}
      loading={student.loadingLesson}
      refreshing={student.refreshLoadingLesson}
      failed={failed}
      goBack={navigation.goBack}
      onSelectedLesson={(lesson) => student.fetchSelectedTopic(lesson, navigation)}
      onFetchMore={() => student.fetchMoreLesson()}
      onRefresh={refresh}
    />
  );
});
