/*
 * Reads the grades into the video store and offers them as choices. As an observer, the page draws
 * again when the store's sections change.
 */
import { observer } from 'mobx-react-lite';
import { strings } from '@/foundation/translator';
import { useVideoStore } from '@/stores/library/VideoStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ChoicePage } from './ChoicePage';

/** The grades and levels that have videos. */
export default observer(function VideoCategoryScreen() {
  const video = useVideoStore();
  const navigation = useAppNavigation();
  // The method is handed over without its store, so it must work when called on its own.
  const reading = useLoad('grades', video.fetchSections);
  return (
    <ChoicePage
      title={strings('eduLevel')}
      items={video.sections}
      reading={reading}
      onChoose={(grade) => video.selectSection(grade, navigation)}
      goBack={navigation.goBack}
    />
  );
});
