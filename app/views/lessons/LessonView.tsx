import { StyleSheet, View } from 'react-native';
import { fromNow } from '@/foundation/commonUtils';
import type { ClassMaterial, Maybe } from '@/foundation/records';
import { type Language, strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Text } from '@/ui/Text';
import { PlainText } from '../PlainText';
import { ScoreGauge } from '../ScoreGauge';
import { LessonCover } from './LessonCover';
import { hasExercise } from './lessonExercise';
import { LessonFiles, LessonSound, type OpensFiles } from './LessonFiles';
import { LessonPage, type LessonTalk } from './LessonPage';
import { PointsAndDueDate } from './PointsAndDueDate';
import { Section } from '../Section';

interface Props extends LessonTalk, OpensFiles {
  selectedTopic: Maybe<ClassMaterial>;
  isTeacher?: boolean;
  language?: Language;
  exerciseScore?: number;
  onTakeQuiz?: () => unknown;
  goBack: () => unknown;
}

/** A lesson or a material of a class, as students, parents and lecturers see it. */
export function LessonView({ selectedTopic, isTeacher, language, exerciseScore, onTakeQuiz, ...rest }: Props) {
  const { preview, previewFile, onPlayVideoAndroid, ...page } = rest;
  const lesson = selectedTopic?.lesson;
  if (!lesson) return <LessonPage {...page} />;
  return (
    <LessonPage {...page}>
      <View style={styles.head}>
        <Text kind="title" color={ACCENT} language={language}>
          {lesson.title}
        </Text>
        <Text kind="note">{fromNow(selectedTopic.created_at)}</Text>
        <PlainText html={lesson.description} style={styles.description} />
      </View>
      <LessonCover lesson={lesson} />
      <LessonSound lesson={lesson} previewFile={previewFile} />
      <LessonFiles
        lesson={lesson}
        preview={preview}
        previewFile={previewFile}
        onPlayVideoAndroid={onPlayVideoAndroid}
      />
      {selectedTopic.note && (
        <Section title={strings('message')}>
          <PlainText html={selectedTopic.note} />
        </Section>
      )}
      {!page.parentAccount && !isTeacher && hasExercise(selectedTopic) && (
        <Section>
          <ScoreGauge valueBack={exerciseScore} totalPoint={selectedTopic.point} onQuiz={onTakeQuiz} />
          <Text kind="note" numberOfLines={2} style={styles.warning}>
            {strings('AfterSubmittingYouCanNotChangeYourAnswerAgain')}
          </Text>
        </Section>
      )}
      <PointsAndDueDate
        material={selectedTopic}
        point={strings('point')}
        ungraded={strings('ungraded')}
        due={`${strings('expiredDate')} : `}
      />
    </LessonPage>
  );
}

const styles = StyleSheet.create({
  head: { gap: 4 },
  description: { marginTop: 8 },
  warning: { textAlign: 'center' },
});
