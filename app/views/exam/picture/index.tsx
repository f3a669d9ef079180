/*
 * Shows a section with one picture and a slot for each thing in it that needs a name. Each `Slot`
 * reads its own stored answer and reports to `Pictures` once it has one, and `Pictures` collects
 * the keys to tell whether the page is done. A choice is stored as a list with one `Named` entry,
 * a copy of the chosen question's answer together with the key of the slot.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { ExamQuestion, QuestionCopy } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { Asked, QuestionFrame } from '@/ui/Question';
import { AnswerSlot } from '../../questions/AnswerSlot';
import { SectionFrame } from '../SectionFrame';
import { SectionPage } from '../SectionPage';
import { ExamSubTopic } from '../TopicSheet';
import type { SectionViewProps, Writing } from '../types';
import { useAnswer } from '../useAnswer';
import { useExam } from '../useExam';

/** The chosen question, whose answer is a name for something in the picture, with the slot that it was chosen for. */
interface Named extends Pick<ExamQuestion, 'answerText' | 'answerOptions' | 'answerFiles' | 'mathType'> {
  /** The key of the chosen question */
  readonly key: string;
  /** The key of the slot */
  readonly questionKey: string;
}

/**
 * Missing fields become null or an empty list, so a stored name has the same fields whichever
 * question it was made from.
 */
const name = (slot: QuestionCopy, chosen: QuestionCopy): Named => ({
  answerOptions: chosen.answerOptions ?? [],
  answerFiles: chosen.answerFiles ?? [],
  answerText: chosen.answerText ?? null,
  key: chosen.key,
  mathType: chosen.mathType ?? null,
  questionKey: slot.key,
});

/**
 * The first argument is the stored copy and not a question, so a rule can use just the fields that
 * `Named` has.
 */
export type IsRight = (chosen: Named, question: QuestionCopy) => boolean;

/** Makes the view of a section with one picture, in which each question is about a thing to name. */
export const pictures = (writing: Writing, isRight: IsRight) =>
  function Pictures({ section, data }: SectionViewProps) {
    // Keys are added and not taken out, which fits because a choice in a slot replaces the name
    // and does not clear it. The page also needs at least one question to be done, since `every`
    // is true for an empty list.
    const [given, setGiven] = useState<ReadonlySet<string>>(new Set());
    // Kept in state so that the function stays the same between renders. `Slot` has it in the
    // dependencies of its effect, and each call makes a new set and so a new render. A function
    // made anew each time would run the effect again without end.
    const [tellGiven] = useState(() => (key: string) => setGiven((now) => new Set(now).add(key)));
    return (
      <SectionFrame writing={writing} section={section}>
        {(top) => (
          <SectionPage isDone={!!data.length && data.every(({ key }) => given.has(key))} isEmpty={!data.length}>
            {top}
            <ExamSubTopic section={section} isLarge />
            {data.map((question, place) => (
              <QuestionFrame key={question.key}>
                {/* The sheet with the answers shows it. */}
                <Asked style={styles.heard}>
                  <writing.Question question={question} />
                </Asked>
                <Slot
                  writing={writing}
                  question={question}
                  all={data}
                  place={place}
                  isRight={isRight}
                  onGiven={tellGiven}
                />
              </QuestionFrame>
            ))}
          </SectionPage>
        )}
      </SectionFrame>
    );
  };

interface SlotProps {
  writing: Writing;
  question: QuestionCopy;
  all: readonly QuestionCopy[];
  place: number;
  isRight: IsRight;
  /**
   * Must stay the same function between renders, because the effect in `Slot` depends on it.
   */
  onGiven: (key: string) => void;
}

function Slot({ writing: { Choice }, question, all, place, isRight, onGiven }: SlotProps) {
  const { examViewOnly, fetchSelectOpenModal } = useExam();
  const { answer, onAnswer } = useAnswer<readonly Named[]>(question);
  // The stored answer is a list, so the entry for this slot is found by `questionKey`. The `key`
  // of an entry belongs to the chosen question.
  const chosen = answer?.find(({ questionKey }) => questionKey === question.key);
  // Asks whether there is an answer, not whether it is right.
  const isGiven = !!answer?.length;
  // The set of keys is state of the parent, which may not be changed while this component renders,
  // so the report waits for an effect. It also runs for an answer that was stored earlier.
  useEffect(() => {
    if (isGiven) onGiven(question.key);
  }, [isGiven, onGiven, question.key]);

  // For someone who only looks, an empty slot counts as wrong: `!!chosen` gives false and not
  // undefined. The right answer appears just beside a name that was chosen.
  return (
    <AnswerSlot
      num={place + 1}
      prompt={strings('chooseAnAnswer')}
      disabled={examViewOnly}
      onPress={() =>
        fetchSelectOpenModal((picked: QuestionCopy) => onAnswer(() => [name(question, picked)]), all, question)
      }
      isRight={examViewOnly ? !!chosen && isRight(chosen, question) : undefined}
      files={chosen && <Choice choice={chosen} question={question} part="files" />}
      model={examViewOnly && chosen && <Choice choice={question} question={question} />}
    >
      {chosen && <Choice choice={chosen} question={question} part="words" />}
    </AnswerSlot>
  );
}

const styles = StyleSheet.create({
  heard: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
});
