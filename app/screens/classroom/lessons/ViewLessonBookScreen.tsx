import { observer } from 'mobx-react-lite';
import type { CourseLesson } from '@/foundation/records';
import { LESSON_TYPE } from '@/foundation/tables/lessonTables';
import { useStores } from '@/stores';
import { useClassStore } from '@/stores/useClassStore';
import { useAppNavigation } from '@/ui/navigation';
import { fetchFile } from '@/ui/openFile';
import { shareToFiles } from '@/services/share';
import { useIsMounted } from '@/ui/useIsMounted';
import { useOpening } from '@/ui/useOpening';
import { useTypesetter } from '@/ui/useTypesetter';
import { keptAs, nameOf } from '@/views/lessons/files';
import { LessonBookView } from '@/views/lessons/LessonBookView';
import { useLessonTalk } from './useLessonTalk';

const isPdf = ({ lessonType }: CourseLesson) =>
  lessonType?.key === LESSON_TYPE.pdf.key || lessonType?.key === LESSON_TYPE.audio_pdf.key;

export default observer(function ViewLessonBookScreen() {
  const { student } = useStores();
  const { selectedTopic, isLecturer } = useClassStore();
  const navigation = useAppNavigation();
  const talk = useLessonTalk();
  useTypesetter(selectedTopic?.lesson?.questions);
  const isOpen = useIsMounted();
  const { opened, open } = useOpening<CourseLesson>();

  async function fetchBook(lesson: CourseLesson) {
    const path = await open(lesson, ({ downloadUrl }) => fetchFile(downloadUrl, keptAs(lesson)));
    return isOpen.current ? path : null;
  }

  async function onRead(lesson: CourseLesson) {
    const downloadUrl = await fetchBook(lesson);
    if (!downloadUrl) return;
    const { key, date_key, downloadAudioUrl } = lesson;
    const book = { key, date_key, downloadAudioUrl, downloadUrl, fileName: nameOf(lesson) };
    navigation.navigate(isPdf(lesson) ? 'LESSON_READING_PDF' : 'LESSON_READING', { book });
  }

  async function onShare(lesson: CourseLesson) {
    const path = await fetchBook(lesson);
    if (path) await shareToFiles(path, nameOf(lesson));
  }

  return (
    <LessonBookView
      {...talk}
      selectedTopic={selectedTopic}
      isTeacher={isLecturer}
      exerciseScore={student.exerciseScore}
      exerciseAnswer={student.exerciseAnswer}
      progress={!!opened}
      goBack={navigation.goBack}
      onRead={onRead}
      onShare={onShare}
      onTakeQuiz={() => navigation.navigate('LESSON_EXERCISE')}
    />
  );
});
