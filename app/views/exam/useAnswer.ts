import { compareStructural } from 'mobx';
import { useEffect, useRef, useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Maybe, QuestionCopy } from '@/foundation/records';
import type { Change } from './types';
import { useExam } from './useExam';

/** The student's answer to a question. Each change is saved at once. */
export function useAnswer<Answer>(question: QuestionCopy) {
  const exam = useExam();
  const [answer, setAnswer] = useState<Maybe<Answer>>();
  const [isKnown, setKnown] = useState(false);
  /** The latest answer, since a second quick change may come before the first is drawn. */
  const latest = useRef<Maybe<Answer>>(undefined);
  const isChanged = useRef(false);

  useEffect(() => {
    let isOpen = true;
    isChanged.current = false;
    const show = (stored: Maybe<Pick<QuestionCopy, 'studentAnswer'>>) => {
      if (!isOpen || isChanged.current) return;
      latest.current = stored?.studentAnswer as Maybe<Answer>;
      setAnswer(latest.current);
      setKnown(true);
    };
    // The device's copy is shown first. The school may have a newer one from another device.
    const known = exam.fetchStudentAnswer(question, 'cache').then((stored) => stored && show(stored));
    known
      .catch(() => {})
      .then(() => exam.fetchStudentAnswer(question))
      .then(show, (error) => {
        logFailure('stored answer', error);
        show(question);
      });
    return () => {
      isOpen = false;
    };
  }, [exam, question]);

  function change(make: Change<Answer>) {
    isChanged.current = true;
    latest.current = make(latest.current);
    setAnswer(latest.current);
    return latest.current;
  }

  function onAnswer(make: Change<Answer>) {
    const next = make(latest.current);
    if (!isKnown || compareStructural(next, latest.current)) return;
    void exam.saveStudentAnswer(
      question,
      change(() => next),
    );
  }
  return { answer, isKnown, change, onAnswer };
}
