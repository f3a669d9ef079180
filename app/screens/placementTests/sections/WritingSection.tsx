/*
 * Lists the questions of a set above a single form for text and files. The draft lives in the test
 * run store under the set, not in this component; every edit goes to the store, and `observer`
 * draws the form again when what it read there changes.
 */
import { observer } from 'mobx-react-lite';
import { useWindowDimensions, View } from 'react-native';
import type { WorkFile } from '@/foundation/records';
import { useTestRun } from '@/stores/placementTest';
import { useOpening } from '@/ui/useOpening';
import { openWorkFile } from '@/views/homework/openWorkFile';
import { WorkForm } from '@/views/homework/WorkForm';
import { AnswerBox } from '@/views/questions/AnswerBox';
import { type AttachKind, chooseFiles, useAnswerPicking } from '@/views/usePicking';
import { Numbered } from './Numbered';
import { SetCard } from './SetCard';
import type { SectionProps } from './taking';

/**
 * Wraps `chooseFiles` with the settings for essays; the last argument supplies the title and text
 * about files that are too big.
 */
const choose = (kind: AttachKind, onChosen: () => void) =>
  chooseFiles(kind, { quality: 0.5, onChosen }, undefined, () => [
    'You selected attached files is too big',
    'Attached files need to be smaller than 25 MB',
  ]);

/** One essay for all questions of the set. */
export const WritingSection = observer(function WritingSection({ set }: SectionProps) {
  const run = useTestRun();
  const { height } = useWindowDimensions();
  const { text, files } = run.essayOf(set);
  const { opened, open } = useOpening<WorkFile>();
  // The name contains the key of the set, so the picking for one essay can be told from that for
  // another.
  const attach = useAnswerPicking(`essay ${set.key}`, (picked) => run.attachToEssay(set, picked), run, choose);
  // The box is marked by `set.studentAnswer`, not by the draft. Submitting does nothing while the
  // text is empty, even with files attached, and the form is locked while `submittingWriting` is
  // set.
  return (
    <SetCard set={set}>
      <View>
        {set.questions.map((question, place) => (
          <Numbered key={question.key} question={question} place={place} />
        ))}
      </View>
      <AnswerBox isGiven={!!set.studentAnswer}>
        <WorkForm
          isPart
          areSized
          text={text}
          textHeight={height / 3}
          placeholder="Write your answer..."
          attachTitle="Attachment"
          submitTitle="Submit Writing"
          files={files}
          opening={opened}
          locked={run.submittingWriting}
          onChangeText={(written) => run.writeEssay(set, written)}
          onAttach={attach}
          onSubmit={() => text && run.sendEssay(set)}
          onOpenFile={(file) => open(file, openWorkFile)}
          onRemoveFile={({ name }) => run.removeFromEssay(set, name)}
        />
      </AnswerBox>
    </SetCard>
  );
});
