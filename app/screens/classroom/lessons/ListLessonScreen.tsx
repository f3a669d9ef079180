import { observer } from 'mobx-react-lite';
import { useClassStore } from '@/stores/useClassStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ListLessonView } from '@/views/lessons/ListLessonView';

export default observer(function ListLessonScreen() {
  const store = useClassStore();
  const navigation = useAppNavigation();
  // The page below shows the same list. Reading it again from the start would shorten it there.
  const readMissing = async () => {
    if (!store.data.length) await store.fetchRefreshLesson();
  };
  const reading = useLoad('lessons', readMissing, store.fetchRefreshLesson);
  return (
    <ListLessonView
      reading={reading}
      lessons={store.data}
      goBack={navigation.goBack}
      onSelectedLesson={(lesson) => store.fetchSelectedTopic(lesson, navigation)}
      onFetchMore={() => store.fetchMoreLesson()}
    />
  );
});
