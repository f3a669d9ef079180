import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import type { Routes } from '@/foundation/routes';
import { useVideoStore } from '@/stores/library/VideoStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ChoicePage } from './ChoicePage';

/** Lets the person choose a lesson of a subject, for the page that opened this one. */
export default observer(function VideoSelectLessonScreen() {
  const video = useVideoStore();
  const { goBack } = useAppNavigation();
  const { selectedSubject, selectLesson } = useRoute<RouteProp<Routes, 'VIDEO_SELECT_LESSON'>>().params ?? {};
  const reading = useLoad(`lessons of ${selectedSubject?.key}`, async () => {
    if (selectedSubject) await video.fetchLesson(selectedSubject);
  });
  return (
    <ChoicePage
      title={selectedSubject?.name}
      items={selectedSubject ? video.lessons : []}
      reading={reading}
      onChoose={(lesson) => {
        selectLesson?.(lesson);
        goBack();
      }}
      goBack={goBack}
    />
  );
});
