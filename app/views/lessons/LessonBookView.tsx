import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { storedText } from '@/foundation/html/storedText';
import type { ClassMaterial, CourseLesson, LessonExerciseResult, Maybe } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Picture } from '@/ui/Picture';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { PlainText } from '../PlainText';
import { ScoreGauge } from '../ScoreGauge';
import { hasExercise } from './lessonExercise';
import { LessonPage, type LessonTalk } from './LessonPage';
import { PointsAndDueDate } from './PointsAndDueDate';
import { Section } from '../Section';

interface Props extends LessonTalk {
  selectedTopic: Maybe<ClassMaterial>;
  isTeacher?: boolean;
  exerciseScore?: number;
  exerciseAnswer?: Maybe<LessonExerciseResult>;
  /** The lesson's file is being downloaded. */
  progress?: boolean;
  goBack: () => unknown;
  onRead: (lesson: CourseLesson) => unknown;
  onShare: (lesson: CourseLesson) => unknown;
  /** Only for students, since nobody else does exercises. */
  onTakeQuiz?: (lesson: CourseLesson) => unknown;
}

/** A lesson whose file is read like a book. */
export function LessonBookView({ selectedTopic, isTeacher, ...rest }: Props) {
  const { exerciseScore, exerciseAnswer, progress, onRead, onShare, onTakeQuiz, ...page } = rest;
  const lesson = selectedTopic?.lesson;
  if (!lesson) return <LessonPage btnText={strings('back')} {...page} />;
  const isOpen = !isTeacher && hasExercise(selectedTopic) && !exerciseAnswer;
  const takeQuiz = () => onTakeQuiz?.(lesson);
  return (
    <LessonPage btnText={strings('back')} {...page}>
      <Cover title={lesson.title} />
      <View style={styles.buttons}>
        <Button title="START READING" icon="book-open" busy={progress} onPress={() => onRead(lesson)} />
        <View style={styles.row}>
          <Button
            title={strings('exercise')}
            variant="second"
            icon="edit-3"
            disabled={!isOpen}
            onPress={page.parentAccount || progress ? undefined : takeQuiz}
            style={styles.half}
          />
          <Button
            title={strings('share')}
            variant="second"
            icon="share-2"
            disabled={progress}
            onPress={() => onShare(lesson)}
            style={styles.half}
          />
        </View>
      </View>
      {!page.parentAccount && !isTeacher && hasExercise(selectedTopic) && (
        <Section>
          <Text kind="note" numberOfLines={2} style={styles.centred}>
            {strings('AfterSubmittingYouCanNotChangeYourAnswerAgain')}
          </Text>
          <ScoreGauge valueBack={exerciseScore} totalPoint={selectedTopic.point} onQuiz={takeQuiz} />
          <Text kind="note" numberOfLines={1} style={styles.centred}>
            {strings('ExerciseToCompleteTheLesson')}
          </Text>
        </Section>
      )}
      {lesson.description && (
        <Section title={strings('description')}>
          <RichText html={lesson.description} gap={0} />
        </Section>
      )}
      {selectedTopic.note && (
        <Section title={strings('message')}>
          <Note text={selectedTopic.note} />
        </Section>
      )}
      <PointsAndDueDate
        material={selectedTopic}
        point="point"
        ungraded="Ungraded"
        due={`${strings('expiredDate')}: `}
      />
    </LessonPage>
  );
}

/** Lecturers write these with line breaks, while some programs of the school store HTML. */
const Note = ({ text }: { text: string }) =>
  storedText(text) === text ? <PlainText html={text} /> : <RichText html={text} gap={0} selectable />;

function Cover({ title }: { title?: Maybe<string> }) {
  const window = useWindowDimensions();
  // Small enough that the button below stays in view.
  const width = Math.min(window.width / 1.3, window.height / 2.8);
  return (
    <View style={styles.cover}>
      <View style={styles.frame}>
        <Picture source={THEME.SAMPLE_COVER} fit="cover" width={width} height={width * 1.6} style={styles.picture} />
      </View>
      <Text kind="title" style={styles.centred}>
        {title}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { alignItems: 'center', gap: 16 },
  frame: { borderRadius: 16, boxShadow: SURFACES.floating.boxShadow },
  picture: { borderRadius: 16 },
  centred: { textAlign: 'center' },
  buttons: { gap: 12 },
  row: { flexDirection: 'row', gap: 12 },
  half: { flex: 1, paddingHorizontal: 12 },
});
