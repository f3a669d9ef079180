import { StyleSheet, View } from 'react-native';
import type { Act, LessonAnswer, LessonQuestion, Maybe } from '@/foundation/records';
import { MATH_TYPE } from '@/foundation/questionContent';
import { ACTIVITY_TYPES, SUBMIT_TYPES } from '@/foundation/tables/activityTables';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { AnswerChoiceList } from '@/ui/AnswerChoiceList';
import { Button } from '@/ui/Button';
import { Message } from '@/ui/Message';
import { Page } from '@/ui/Page';
import { Pager } from '@/ui/Pager';
import { KatexMathText } from '@/ui/KatexMathText';
import { Text } from '@/ui/Text';
import { ExerciseFooter } from '@/views/ExerciseFooter';
import { ExerciseHeader } from '@/views/ExerciseHeader';
import { NotSentYet } from '@/views/NotSentYet';
import { column } from '@/ui/column';
import { Asked, QuestionFrame } from '@/ui/Question';
import { Scroller } from '@/ui/Scroller';

interface Props {
  title: Maybe<string>;
  questions: readonly LessonQuestion[];
  page: number;
  selectedAnswer: Maybe<LessonAnswer>;
  /** The state of answers that the school does not have yet. */
  unsaved?: Act['state'];
  onSave: () => unknown;
  goBack: () => unknown;
  onListQuestions: () => unknown;
  onPageSelected: (page: number) => void;
  onAnswer: (answer: LessonAnswer) => unknown;
  onNext: () => unknown;
}

/** The questions of a lesson, one at a time. Right answers are not shown, only the score. */
export const LessonExerciseView = ({ title, questions, page, selectedAnswer, unsaved, ...on }: Props) => (
  <Page
    scrolls={false}
    bar={
      <ExerciseHeader
        activity={{ activityTypeKey: ACTIVITY_TYPES.multiple_choice.key, activityTypeName: title ?? '' }}
        progress={questions.length && (page + 1) / questions.length}
        onBack={on.goBack}
        onListSubActivity={on.onListQuestions}
      />
    }
    footer={
      <>
        {unsaved === 'waiting' && <NotSentYet />}
        {unsaved === 'refused' && <Unsaved onSave={on.onSave} />}
        <ExerciseFooter submitType={selectedAnswer ? SUBMIT_TYPES.NEXT : SUBMIT_TYPES.SKIP} onClick={on.onNext} />
      </>
    }
  >
    {questions.length ? (
      <Pager
        items={questions}
        page={page}
        onPage={on.onPageSelected}
        keyOf={({ key }) => key}
        renderPage={({ question, answers, mathType }, at) => (
          <Scroller contentContainerStyle={styles.page}>
            <QuestionFrame>
              <Asked style={styles.question}>
                <KatexMathText text={question} isMath={mathType?.key === MATH_TYPE.Math.key} />
              </Asked>
              <AnswerChoiceList
                isTest
                answers={answers ?? []}
                mathType={mathType?.key}
                selectedAnswer={at === page ? selectedAnswer : null}
                onAnswer={on.onAnswer}
              />
            </QuestionFrame>
          </Scroller>
        )}
      />
    ) : (
      <Message text={strings('noContent')} />
    )}
  </Page>
);

const Unsaved = ({ onSave }: Pick<Props, 'onSave'>) => (
  <View role="alert" style={styles.unsaved}>
    <Text kind="note" color={THEME.RED} style={styles.grow}>
      {strings('answersNotSaved')}
    </Text>
    <Button title={strings('tryAgain')} variant="quiet" onPress={onSave} />
  </View>
);

const styles = StyleSheet.create({
  unsaved: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  grow: { flex: 1 },
  page: { ...column, gap: 16, paddingVertical: 24 },
  question: { paddingHorizontal: THEME.BODY_HORIZONTAL },
});
