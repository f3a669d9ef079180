import { useContext, useState } from 'react';
import { Keyboard } from 'react-native';
import type { Maybe, SendResult, WorkFile } from '@/foundation/records';
import type { AttachButtons } from '@/foundation/tables/buttonTables';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import type { PickedFile } from '@/platform/pickers';
import { chooseFiles } from '../../usePicking';
import type { AnswerProps } from '../types';
import { useExam } from '../useExam';
import { TellContext } from './TellContext';

/**
 * The text, and the files in the order in which they were attached. Files that are still being uploaded are only shown,
 * not stored.
 */
export interface Written {
  readonly answer?: Maybe<string>;
  readonly answerFiles?: Maybe<readonly WorkFile[]>;
}

const isSame = (file: WorkFile, other: WorkFile) => 'key' in file && 'key' in other && file.key === other.key;

/** The actions of a written answer. */
export function useWriting({ question, answer }: AnswerProps<Written>) {
  const exam = useExam();
  const tell = useContext(TellContext);
  const [uploading, setUploading] = useState<readonly PickedFile[]>([]);

  /** The page itself tells of answers that wait for a connection or were refused. */
  const tellSaved = ({ sent }: SendResult) => sent && tell(strings('yourAnswerIsSaved'));

  /** Covers the page meanwhile: in another section, the student could see the answer without the new files. */
  async function covered(work: () => Promise<unknown>) {
    exam.uploadStatus(true);
    Keyboard.dismiss();
    await work().finally(() => exam.uploadStatus(false));
  }

  /** Read anew, since text and files may have changed meanwhile. */
  function latest() {
    const { answer: text, answerFiles } = (exam.answerOf(question) ?? {}) as Written;
    return { answer: text || null, answerFiles: answerFiles ?? [] };
  }

  async function save(picked: readonly PickedFile[] = []) {
    const { files, failedFiles } = await exam.uploadExamFiles(picked);
    const { answer: text, answerFiles } = latest();
    const saving = exam.saveStudentAnswer(question, { answer: text, answerFiles: [...answerFiles, ...files] });
    setUploading([]);
    tellSaved(await saving);
    if (failedFiles.length) alert(`${strings('notSent')} ${failedFiles.join(', ')}`, strings('attachAgain'));
  }

  return {
    files: [...(answer?.answerFiles ?? []), ...uploading],
    type: (text: string) => exam.typeStudentAnswer(question, text),
    submit: () => covered(() => save()),
    async attach(kind: (typeof AttachButtons)[number]) {
      const onChosen = () => exam.uploadStatus(true);
      const picked = await chooseFiles(kind, { quality: 0.5, onChosen }, { quality: 0.4, onChosen });
      if (!picked.length) return exam.uploadStatus(false);
      setUploading(picked);
      return covered(() => save(picked));
    },
    remove: (file: WorkFile) =>
      covered(async () => {
        const { answer: text, answerFiles } = latest();
        const whole = { answer: text, answerFiles: answerFiles.filter((other) => !isSame(file, other)) };
        const result = await exam.removeAnswerFile(question, whole, file);
        tellSaved(result);
        if (!result.sent && !result.isWaiting && !result.unchanged) alert(strings('fileNotRemoved'));
      }),
  };
}
