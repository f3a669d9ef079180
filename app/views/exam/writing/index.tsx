/*
 * Puts together the written kinds of question: a form for text and files, the parts of the
 * question, and the right answer for those who look at a finished work. `writing` draws its
 * contents from text fields and `writingNew` from pieces, while both share the form and the test
 * for a given answer. `writtenList` sets a snackbar below the questions of a section and hands its
 * `show` down through `TellContext`, where `useWriting` picks it up to tell of a save.
 */
import { type ComponentType, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ExamQuestion, WorkFile } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { RichText } from '@/ui/RichText';
import { Snackbar, type SnackbarHandle } from '@/ui/Snackbar';
import { useOpening } from '@/ui/useOpening';
import { openWorkFile } from '../../homework/openWorkFile';
import { WorkForm } from '../../homework/WorkForm';
import { ModelAnswer } from '../../questions/AnswerSlot';
import { type ContentProps, Line, type PartProps, PiecesOfChoice, PiecesOfPart, TextOfChoice } from '../contents';
import { questionList } from '../questionList';
import type { AnswerProps, QuestionKind, SectionViewProps, Writing } from '../types';
import { useExam } from '../useExam';
import { TellContext } from './TellContext';
import { useWriting, type Written } from './useWriting';

/** `Model` shows the right answer to people who look at the answers. */
const answerWith = (Model: ComponentType<ContentProps>) =>
  function WrittenAnswer(props: AnswerProps<Written>) {
    const { question, answer, disabled } = props;
    // `disabled` locks the form, but `examViewOnly` alone decides whether the right answer is
    // shown, so a question that is merely locked does not reveal it.
    const { examViewOnly } = useExam();
    const { files, type, submit, attach, remove } = useWriting(props);
    const { opened, open } = useOpening<WorkFile>();
    return (
      <>
        <WorkForm
          isPart
          text={answer?.answer ?? ''}
          placeholder={`${strings('answer')} ...`}
          attachTitle={strings('attachAnswerFile')}
          submitTitle={strings('submitAnswers')}
          files={files}
          opening={opened}
          locked={disabled}
          onChangeText={type}
          onAttach={attach}
          onSubmit={submit}
          onOpenFile={(file) => open(file, openWorkFile)}
          onRemoveFile={remove}
        />
        {examViewOnly && <Model question={question} />}
      </>
    );
  };

/** The parts of a question, or the answers to them, in a list. */
const Parts = ({ question, Part }: { question: ExamQuestion; Part: ComponentType<PartProps> }) =>
  question.answers?.map((part, place) => (
    <Part key={part.key} part={part} question={question} label={`${place + 1}.`} />
  ));

/**
 * `Parts` numbers from the place in `question.answers`, starting at 1, so the solution labelled
 * "2." belongs to the part labelled "2.".
 */
const PartText = ({ part, question, label }: PartProps) => <Line text={part.name} of={question} label={label} />;
const Solution = ({ part, question, label }: PartProps) => <Line text={part.solution} of={question} label={label} />;

/**
 * A text or at least one file is enough. `submit` stores an empty text as null and missing files
 * as an empty list, so `{ answer: null, answerFiles: [] }` counts as not answered.
 */
const isGiven: QuestionKind<Written>['isGiven'] = (written) => !!written?.answer || !!written?.answerFiles?.length;

export const writing: QuestionKind<Written> = {
  isGiven,
  // An empty remark has to become null, since React Native can't draw a bare string outside of a
  // text component.
  Details: ({ question }) => (
    <>
      {question.remark ? <RichText html={question.remark} gap={0} /> : null}
      <Parts question={question} Part={PartText} />
    </>
  ),
  Answer: answerWith(({ question }) => (
    <>
      {question.answerText ? (
        <ModelAnswer>
          <TextOfChoice choice={question} question={question} />
        </ModelAnswer>
      ) : null}
      {question.answers?.length ? (
        <ModelAnswer>
          <Parts question={question} Part={Solution} />
        </ModelAnswer>
      ) : null}
    </>
  )),
};

/**
 * Without answer options and answer files the model answer is left out altogether, so no empty
 * frame is drawn.
 */
export const writingNew: QuestionKind<Written> = {
  isGiven,
  Details: ({ question }) => <Parts question={question} Part={PiecesOfPart} />,
  Answer: answerWith(({ question }) =>
    question.answerOptions?.length || question.answerFiles?.length ? (
      <ModelAnswer>
        <PiecesOfChoice choice={question} question={question} />
      </ModelAnswer>
    ) : null,
  ),
};

/** Makes the view of a section with written answers. It tells when one is saved. */
export function writtenList(texts: Writing, kind: QuestionKind<Written>) {
  // Made once per call of `writtenList`, outside of the component. Made in each drawing, it would
  // be a new component type every time, and React would mount the whole list again and lose its
  // state.
  const Questions = questionList(texts, kind);
  return function WrittenList(props: SectionViewProps) {
    const snackbar = useRef<SnackbarHandle>(null);
    // The outer function is run once by `useState`, so `tell` stays the same and the context does
    // not redraw its readers. The ref is read only when a message comes, so one that arrives while
    // no snackbar is mounted is dropped.
    const [tell] = useState(() => (text: string) => snackbar.current?.show(text));
    return (
      <TellContext value={tell}>
        <View style={styles.page}>
          <Questions {...props} />
          <Snackbar ref={snackbar} action={strings('done')} />
        </View>
      </TellContext>
    );
  };
}

const styles = StyleSheet.create({ page: { flex: 1 } });
