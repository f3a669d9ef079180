import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { openFile } from '@/ui/openFile';
import { keptAs, type LessonFile, nameOf } from '@/views/lessons/files';
import { LessonView } from '@/views/lessons/LessonView';
import { useLessonTalk } from './useLessonTalk';

export default observer(function ViewLessonScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const talk = useLessonTalk();
  const [preview, setPreview] = useState(false);
  useVisitNote();

  async function previewFile(file: LessonFile) {
    if (preview) return;
    setPreview(true);
    await openFile(file.downloadUrl, keptAs(file), nameOf(file));
    setPreview(false);
  }

  return (
    <LessonView
      {...talk}
      selectedTopic={student.selectedTopic}
      exerciseScore={student.exerciseScore}
      preview={preview}
      goBack={navigation.goBack}
      previewFile={previewFile}
      onPlayVideoAndroid={(uri) => navigation.push('ANDROID_VIDEOS_SCREEN', { uri })}
      onTakeQuiz={() => navigation.navigate('LESSON_EXERCISE')}
    />
  );
});

/** The school hears who read a lesson, unless they left it at once. */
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
