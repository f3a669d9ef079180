import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ListLessonView } from '@/views/lessons/ListLessonView';

export default observer(function ListLessonScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  // The page below shows the same lessons. Reading them again would take its later pages away.
  const readMissing = async () => {
    if (!student.data.length) await student.fetchRefreshLesson();
  };
  const reading = useLoad('lessons', readMissing, student.fetchRefreshLesson);
  return (
    <ListLessonView
      reading={reading}
      lessons={student.data}
      goBack={navigation.goBack}
      onSelectedLesson={(lesson) => student.fetchSelectedTopic(lesson, navigation)}
      onFetchMore={() => student.fetchMoreLesson()}
    />
  );
});
