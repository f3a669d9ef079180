import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { SchoolLesson, SchoolSubject } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { useVideoStore } from '@/stores/library/VideoStore';
import { EmptyState } from '@/ui/EmptyState';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { ListItemPlaceholder } from '@/ui/placeholders/ListItemPlaceholder';
import { useLoad } from '@/ui/useLoad';
import { VideoHeaderBar } from './VideoHeaderBar';
import { VideoList } from './VideoList';

/** The videos of a subject from the video tab. */
export default function VideoSubjectScreen() {
  const { goBack } = useAppNavigation();
  const { subject } = useRoute<RouteProp<Routes, 'VIDEO_SUBJECT'>>().params ?? {};
  return (
    <Page scrolls={false} bar={<VideoHeaderBar title={subject?.name} goBack={goBack} />}>
      {subject ? <SubjectVideos subject={subject} /> : <EmptyState />}
    </Page>
  );
}

const SubjectVideos = observer(function SubjectVideos({ subject }: { subject: SchoolSubject }) {
  const video = useVideoStore();
  const { navigate } = useAppNavigation();
  const [lesson, selectLesson] = useState<SchoolLesson | null>(null);
  const reading = useLoad(`videos of ${subject.key} ${lesson?.key} ${video.isMember}`, () =>
    lesson
      ? video.fetchVideoByGradeAndSubjectLessonHome(subject, lesson)
      : video.fetchVideoByGradeAndSubjectHome(subject),
  );
  return (
    <VideoList
      reading={reading}
      placeholder={<ListItemPlaceholder count={4} />}
      lesson={lesson}
      onLesson={() => navigate('VIDEO_SELECT_LESSON', { selectedSubject: subject, selectLesson })}
    />
  );
});
