import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { filled, pushObjArray, shuffleAnswer } from '@/foundation/commonUtils';
import type { ExerciseAnswer, LessonAnswer } from '@/foundation/records';
import type { ExerciseRow } from '@/foundation/routes';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { LessonExerciseView } from './LessonExerciseView';

export default observer(function LessonExerciseScreen() {
  const { outbox, student } = useStores();
  const navigation = useAppNavigation();
  const [material] = useState(student.selectedTopic);
  const [questions] = useState(() => shuffleAnswer(filled(material?.lesson?.questions), 'answers') ?? []);
  const [page, setPage] = useState(0);
  const [selectedAnswer, setSelectedAnswer] = useState<LessonAnswer | null>(null);
  const [unsaved] = outbox.at('lessonAnswers', material?.key);
  /** The answers of this visit, one for each question, and those of an earlier visit that are not saved yet. */
  const [given, setGiven] = useState<readonly ExerciseAnswer[]>(unsaved?.what.result.subActivityRef ?? []);

  function showPage(next: number, answer: LessonAnswer | null = null) {
    setPage(next);
    setSelectedAnswer(answer);
  }

  function checkAnswer(answer: LessonAnswer) {
    const question = questions[page];
    if (!material || !question || answer.key === selectedAnswer?.key) return;
    const correct = answer.isCorrect === true;
    const entry = { key: question.key, index: page, answer, remainingScore: 100, score: correct ? 100 : 0, correct };
    const entries = pushObjArray(given, entry);
    setSelectedAnswer(answer);
    setGiven(entries);
    void student.exerciseTest(material, entries);
  }

  function listQuestions() {
    const answerOf = ({ key }: { key: string }) => given.find((entry) => entry.key === key)?.answer ?? null;
    const rows = questions.map((question): ExerciseRow => {
      const completed = answerOf(question) && 100;
      return { title: question.question, completed, correct: completed, ...question };
    });
    navigation.navigate('LIST_EXERCISE', {
      DATA: rows,
      MODULE_NAME: material?.lesson?.title ?? '',
      isExercise: false,
      onPress: (row) =>
        showPage(
          questions.findIndex(({ key }) => key === row.key),
          answerOf(row),
        ),
    });
  }

  function next() {
    if (page < questions.length - 1) showPage(page + 1);
    else navigation.goBack();
  }

  return (
    <LessonExerciseView
      title={material?.lesson?.title}
      questions={questions}
      page={page}
      selectedAnswer={selectedAnswer}
      unsaved={unsaved?.state}
      onSave={() => material && student.exerciseTest(material, given)}
      goBack={navigation.goBack}
      onListQuestions={listQuestions}
      onPageSelected={showPage}
      onAnswer={checkAnswer}
      onNext={next}
    />
  );
});
