import { observer } from 'mobx-react-lite';
import { useVideoStore } from '@/stores/library/VideoStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { VideoTabView } from './VideoTabView';

export default observer(function VideoTabScreen() {
  const video = useVideoStore();
  const { navigate } = useAppNavigation();
  const reading = useLoad(`feed of videos ${video.isMember}`, video.fetchHomeVideos, video.fetchRefreshHomeVideos);
  const readingSubjects = useLoad(`subjects with videos ${video.isMember}`, video.fetchSubjectByGrade);
  return (
    <VideoTabView
      reading={reading}
      readingSubjects={readingSubjects}
      data={video.homeVideos}
      subjects={video.homeSubjects}
      onCategory={() => navigate('VIDEO_CATEGORY')}
      onSubject={(subject) => navigate('VIDEO_SUBJECT', { subject })}
      onVideo={(data) => navigate('VIDEO', { data })}
      onFetchMore={video.fetchHomeMoreVideo}
    />
  );
});
