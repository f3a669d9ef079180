/*
 * Builds questions whose options may be text, formulas or pictures. `Options` makes the pressable
 * row and passes it to `renderOption`, which fills it with words or hands it to `PictureOption`.
 * That one needs two touch targets, the row to choose and the picture to enlarge.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PlacementTestQuestion, StoredFile } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { Picture, type PictureSize } from '@/ui/Picture';
import { QuestionContent } from '@/ui/QuestionContent';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { AnswerBox } from '@/views/questions/AnswerBox';
import { Numbered } from './Numbered';
import { type Option, Options, type Row } from './Options';
import { SetCard } from './SetCard';
import { firstFile, isAnswered, type SectionProps, useTaking } from './taking';
import { TestPicture } from './TestPicture';

/**
 * Two correct answers give 2 > 1 and so checkboxes; one, none or no list gives radio buttons.
 */
const isSeveral = ({ answers }: PlacementTestQuestion) =>
  (answers?.filter(({ isCorrect }) => isCorrect).length ?? 0) > 1;

/** Questions and answers with formulas and pictures. More than one answer can be right. */
export const RichChoiceSection = ({ set }: SectionProps) => (
  <SetCard set={set} has={['topic', 'topicPicture']}>
    {set.questions.map((question, place) => {
      // Segments decide where the rest is read from: with them, the options are in `answers` and
      // the question may have a picture; without them, the options are in `questions` and its
      // files are ignored.
      const isRich = !!question.textQuestions?.length;
      const picture = isRich && firstFile(question.files);
      return (
        <AnswerBox key={question.key} isGiven={isAnswered(question)}>
          <Numbered question={question} place={place} />
          {picture && <TestPicture file={picture} />}
          <Options
            set={set}
            question={question}
            options={isRich ? question.answers : question.questions}
            isSeveral={isSeveral(question)}
            renderOption={(option, row, index) =>
              option.file?.downloadUrl ? (
                <PictureOption file={option.file} label={`${strings('photo')} ${index + 1}`} row={row} />
              ) : (
                row(<Words option={option} />)
              )
            }
          />
        </AnswerBox>
      );
    })}
  </SetCard>
);

const Words = ({ option: { textOptions, name } }: { option: Option }) =>
  textOptions?.length ? <QuestionContent textOptions={textOptions} /> : <Text>{name}</Text>;

const LONGER_SIDE = 100;

interface PictureProps {
  file: StoredFile;
  /**
   * Given to both the row and the picture button, which are told apart by their roles.
   */
  label: string;
  row: Row;
}

/** A touch on the row chooses the answer. The picture lies over the row, since a touch on it enlarges it. */
function PictureOption({ file, label, row }: PictureProps) {
  const { viewImage } = useTaking();
  // Stays a square until the picture has loaded, and is never 0, as `scale` divides by it. 1 × 1
  // gives 100 × 100; a loaded 400 × 200 gives a scale of 0.25 and so 100 × 50.
  const [{ width, height }, setSize] = useState<PictureSize>({ width: 1, height: 1 });
  const scale = LONGER_SIDE / Math.max(width, height);
  const size = { width: width * scale, height: height * scale };
  // The empty view in the row reserves the room that the picture covers, so both must use the same
  // `size`.
  return (
    <View>
      {row(<View style={size} />, label)}
      <View style={styles.over}>
        <Touchable aria-label={label} onPress={() => viewImage(file)}>
          <Picture source={file.downloadUrl} fit="contain" {...size} onLoad={setSize} />
        </Touchable>
      </View>
    </View>
  );
}

/**
 * With `box-none` the overlay itself takes no touches, so those beside the picture still reach the
 * row.
 */
const styles = StyleSheet.create({
  over: { position: 'absolute', top: 0, bottom: 0, left: 50, justifyContent: 'center', pointerEvents: 'box-none' },
});
