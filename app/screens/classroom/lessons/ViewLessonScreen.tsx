import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useStores } from '@/stores';
import { useClassStore } from '@/stores/useClassStore';
import { useAppNavigation } from '@/ui/navigation';
import { openFile } from '@/ui/openFile';
import { useOpening } from '@/ui/useOpening';
import { useTypesetter } from '@/ui/useTypesetter';
import { keptAs, type LessonFile, nameOf } from '@/views/lessons/files';
import { LessonView } from '@/views/lessons/LessonView';
import { useLessonTalk } from './useLessonTalk';

export default observer(function ViewLessonScreen() {
  const { student } = useStores();
  const { selectedTopic, isLecturer } = useClassStore();
  const navigation = useAppNavigation();
  const talk = useLessonTalk();
  useTypesetter(selectedTopic?.lesson?.questions);
  const { opened, open } = useOpening<LessonFile>();
  useVisitNote();

  return (
    <LessonView
      {...talk}
      selectedTopic={selectedTopic}
      isTeacher={isLecturer}
      exerciseScore={student.exerciseScore}
      preview={!!opened}
      goBack={navigation.goBack}
      previewFile={(file) => open(file, openLessonFile)}
      onPlayVideoAndroid={(uri) => navigation.push('ANDROID_VIDEOS_SCREEN', { uri })}
      onTakeQuiz={() => navigation.navigate('LESSON_EXERCISE')}
    />
  );
});

const openLessonFile = (file: LessonFile) => openFile(file.downloadUrl, keptAs(file), nameOf(file));

/** Records that the person has read this lesson, unless they leave it at once. */
function useVisitNote() {
  const { student, audit } = useStores();
  const lessonKey = student.selectedTopic?.key;
  useEffect(() => {
    const { selectedTopic, uid, parentAccount, teacherAccount } = student;
    if (!lessonKey || !selectedTopic) return;
    const stayed = setTimeout(
      () => audit.auditLogStudentClickLesson(!parentAccount && !teacherAccount, uid, selectedTopic),
      1000,
    );
    return () => clearTimeout(stayed);
  }, [student, audit, lessonKey]);
}
