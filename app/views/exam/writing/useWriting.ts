import { useContext } from 'react';
import { Keyboard } from 'react-native';
import type { Maybe, SendResult, WorkFile } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import type { PickedFile } from '@/platform/pickers';
import { type AttachKind, chooseFiles, useAnswerPicking } from '../../usePicking';
import type { AnswerProps } from '../types';
import { useExam } from '../useExam';
import { TellContext } from './TellContext';

const choose = (kind: AttachKind, onChosen: () => void) =>
  chooseFiles(kind, { quality: 0.5, onChosen }, { quality: 0.4, onChosen });

/** The text, and the files in the order in which they were attached, also those that are still on their way. */
export interface Written {
  readonly answer?: Maybe<string>;
  readonly answerFiles?: Maybe<readonly WorkFile[]>;
}

/** The actions of a written answer. */
export function useWriting({ question, answer }: AnswerProps<Written>) {
  const exam = useExam();
  const tell = useContext(TellContext);

  /** The page itself tells of answers that wait for a connection or were refused. */
  const tellSaved = ({ sent }: SendResult) => sent && tell(strings('yourAnswerIsSaved'));

  async function add(picked: readonly PickedFile[]) {
    const result = await exam.attachFiles(question, picked);
    if (result.failedFiles.length < picked.length) tellSaved(result);
  }
  const attach = useAnswerPicking(`answer ${question.key}`, add, exam, choose);

  return {
    files: answer?.answerFiles ?? [],
    type: (text: string) => exam.typeStudentAnswer(question, text),
    async submit() {
      Keyboard.dismiss();
      // Read anew, since the text may have changed meanwhile.
      const { answer: text } = (exam.answerOf(question) ?? {}) as Written;
      // The files have acts of their own, so those at the school stay as they are. Without any, this is an empty list.
      const { answerFiles } = (exam.storedAnswer(question).answer ?? {}) as Written;
      tellSaved(await exam.saveStudentAnswer(question, { answer: text || null, answerFiles: answerFiles ?? [] }));
    },
    attach(kind: AttachKind) {
      Keyboard.dismiss();
      return attach(kind);
    },
    async remove(file: WorkFile) {
      Keyboard.dismiss();
      const result = await exam.removeAnswerFile(question, file);
      tellSaved(result);
      if (!result.sent && !result.isWaiting && !result.unchanged) alert(strings('fileNotRemoved'));
    },
  };
}
