/*
 * Shows a grade's videos in three stages, each mounted only when the one before has what it needs.
 * The screen takes the selected grade from the store, the next part reads its subjects, and the
 * last part reads the videos for the chosen subject and lesson. Subjects and videos live in the
 * store, while the two choices are local state.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { SchoolLesson, SchoolSubject } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { useVideoStore } from '@/stores/library/VideoStore';
import { ChoiceGroup } from '@/ui/ChoiceGroup';
import { EmptyState } from '@/ui/EmptyState';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { CardListPlaceholder } from '@/ui/placeholders/CardListPlaceholder';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { useLoad } from '@/ui/useLoad';
import { VideoHeaderBar } from './VideoHeaderBar';
import { VideoList } from './VideoList';

/** The videos of a grade, one subject at a time. */
export default observer(function VideoListCategoryScreen() {
  // The grade's key is also the React key below, so another grade mounts everything afresh and no
  // subject or lesson of the old grade is kept.
  const { selectedSection } = useVideoStore();
  const { goBack } = useAppNavigation();
  return (
    <Page scrolls={false} bar={<VideoHeaderBar title={selectedSection?.name} goBack={goBack} />}>
      {selectedSection ? <GradeVideos key={selectedSection.key} gradeKey={selectedSection.key} /> : <EmptyState />}
    </Page>
  );
});

/** The videos can only be read after the subjects, since they depend on the selected one. */
const GradeVideos = observer(function GradeVideos({ gradeKey }: { gradeKey: string }) {
  const video = useVideoStore();
  const reading = useLoad(`subjects of ${gradeKey}`, video.fetchSubject);
  // The next part takes its first subject only when it mounts, so it has to wait for the reading.
  // If the reading failed but the store holds subjects, they are used. If it failed and there are
  // none, the list below shows the problem.
  if (!reading.loading && (!reading.problem || video.subjects.length)) return <SubjectVideos gradeKey={gradeKey} />;
  return <List {...reading} rows={[]} keyOf={String} renderRow={() => null} placeholder={<CardListPlaceholder />} />;
});

const SubjectVideos = observer(function SubjectVideos({ gradeKey }: { gradeKey: string }) {
  const video = useVideoStore();
  const { navigate } = useAppNavigation();
  // The first subject is chosen at the start. It is undefined if the grade has none.
  const [selectedSubject, setSubject] = useState<SchoolSubject | undefined>(video.subjects[0]);
  const [lesson, selectLesson] = useState<SchoolLesson | null>(null);
  // The text names what the videos depend on, so each combination has its own. Grade g1 and
  // subject s2 without a lesson, for a member, give "videos of g1 s2 undefined true". Membership
  // is included although the function does not use it directly.
  const reading = useLoad(`videos of ${gradeKey} ${selectedSubject?.key} ${lesson?.key} ${video.isMember}`, () => {
    // The order goes from least to most chosen, so the last call has both a subject and a lesson.
    if (!selectedSubject) return video.fetchVideoWithoutGradeAndSubject();
    if (!lesson) return video.fetchVideoByGradeAndSubject(selectedSubject);
    return video.fetchVideoByGradeAndSubjectLesson(selectedSubject, lesson);
  });
  const choose = (subject: SchoolSubject) => {
    // The lesson belongs to the old subject, so it is dropped together with it. React applies both
    // changes in one render.
    setSubject(subject);
    selectLesson(null);
  };
  // The lesson page receives the state setter as a param, and so its choice comes back here.
  // Without a subject, pressing the filter does nothing.
  return (
    <VideoList
      reading={reading}
      placeholder={<CardListPlaceholder />}
      strip={
        video.subjects.length > 0 && (
          <Strip>
            <ChoiceGroup role="tablist" style={styles.subjects}>
              {video.subjects.map((subject) => (
                <SubjectName
                  key={subject.key}
                  name={subject.name}
                  selected={subject.key === selectedSubject?.key}
                  onPress={() => choose(subject)}
                />
              ))}
            </ChoiceGroup>
          </Strip>
        )
      }
      lesson={lesson}
      onLesson={() => selectedSubject && navigate('VIDEO_SELECT_LESSON', { selectedSubject, selectLesson })}
    />
  );
});

const SubjectName = ({ name, selected, onPress }: { name?: string; selected: boolean; onPress: () => void }) => (
  <Touchable role="tab" aria-selected={selected} onPress={onPress} style={styles.subject}>
    <Text kind="strong" color={selected ? THEME.LINK : THEME.SUB_TEXT}>
      {name}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  subjects: { flexDirection: 'row', gap: 4 },
  subject: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 10 },
});
