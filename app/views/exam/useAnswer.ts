import { compareStructural, reaction } from 'mobx';
import { useLayoutEffect, useState } from 'react';
import type { Maybe, QuestionCopy } from '@/foundation/records';
import type { Change } from './types';
import { useExam } from './useExam';

/** The student's answer to a question, also as it changes on another device. Each change is saved at once. */
export function useAnswer<Answer>(question: QuestionCopy) {
  const exam = useExam();
  const read = () => exam.answerOf(question) as Maybe<Answer>;
  // Given right after the first drawing: in a field that is filled by then, writing goes on at the end of the text.
  const [answer, setAnswer] = useState<Maybe<Answer>>();
  useLayoutEffect(
    () =>
      reaction(
        () => exam.answerOf(question) as Maybe<Answer>,
        (now) => setAnswer(now),
        { equals: compareStructural, fireImmediately: true },
      ),
    [exam, question],
  );

  function onAnswer(make: Change<Answer>) {
    // Read anew, since a second quick change may come before the first is drawn.
    const now = read();
    const next = make(now);
    if (!compareStructural(next, now)) void exam.saveStudentAnswer(question, next);
  }
  return { answer, onAnswer };
}
