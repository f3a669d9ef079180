import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { PixelRatio, StyleSheet, useWindowDimensions, View } from 'react-native';
import { asText } from '@/foundation/html/markup';
import { SURFACES, THEME } from '@/foundation/theme';
import { findSentence, findWord } from '@/services/spokenWords';
import { SpeakingPractice, type SpokenItem } from '@/stores/english/SpeakingPractice';
import { CORRECT_TEXT } from '@/ui/accent';
import { column, useColumn } from '@/ui/column';
import { Scroller } from '@/ui/Scroller';
import { Text } from '@/ui/Text';
import { VoiceButton } from '@/ui/VoiceButton';
import { AlwaysOpenModal, COVERED, type DefinedWord } from './AlwaysOpenModal';
import { ExerciseFrame } from './ExerciseFrame';
import { ExercisePages, type PageProps } from './ExercisePages';
import { InstructionBlock } from './InstructionBlock';
import { asStored } from './makePages';
import { MicrophoneBar } from './MicrophoneBar';
import { useExercise } from './useExercise';
import { useSounding } from './useSounding';

const CARD_SPACE = 24;
/** The average width of a letter, as a part of its size. */
const LETTER = 0.62;

interface Kind {
  find: (text: string, alternatives: readonly string[]) => unknown;
  playsFirst: boolean;
  /** Words are larger than sentences, and have a sheet with their meaning. */
  isWord?: boolean;
}

const SpokenPage = observer(function SpokenPage(props: PageProps<SpokenItem, unknown> & SpokenPageProps) {
  const { item, isShown, practice, isWord } = props;
  const { visit, sound } = practice;
  const verdict = isShown ? visit.isCorrect : null;
  const colour = verdict === null ? THEME.TEXT : verdict ? CORRECT_TEXT : THEME.COLOR_WRONG;
  const wordSize = useWordSize(item.word ?? '');
  return (
    <Scroller contentContainerStyle={styles.page}>
      <InstructionBlock html={visit.activity?.name} />
      <View style={isWord ? styles.card : styles.sentence}>
        <Text kind="title" level={2} color={colour} style={[styles.text, isWord && { fontSize: wordSize }]}>
          {item.word}
        </Text>
        {item.soundDownloadURL && (
          <VoiceButton size={28} disabled={sound.isBusy} onPlaying={practice.play} style={styles.listen} />
        )}
      </View>
    </Scroller>
  );
});

/** The size at which a large word fits on its card, since it can't be broken. */
function useWordSize(text: string) {
  const room = useColumn().column - 2 * (THEME.BODY_HORIZONTAL + CARD_SPACE);
  const longest = Math.max(
    ...asText(text)
      .split(' ')
      .map(({ length }) => length),
  );
  return Math.min(THEME.FONT_H0, Math.floor(room / (LETTER * longest * PixelRatio.getFontScale())));
}

interface SpokenPageProps {
  practice: SpeakingPractice;
  isWord?: boolean;
}

/** Items to listen to and to repeat, one on each page. */
const SpokenExercise = observer(function SpokenExercise({ kind }: { kind: Kind }) {
  const { visit, reading } = useExercise<SpokenItem, unknown>(asStored, !kind.playsFirst);
  const [practice] = useState(() => new SpeakingPractice(visit, kind));
  useSounding(visit, practice.begin, practice.sound);
  const { height } = useWindowDimensions();
  const { isWord } = kind;
  const { isBusy } = practice.sound;
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={({ word }) => word} locked={isBusy && 'all'}>
      <ExercisePages
        visit={visit}
        locked={isBusy}
        renderItem={(page) => <SpokenPage {...page} practice={practice} isWord={isWord} />}
      />
      {visit.items.length > 0 && (
        <MicrophoneBar
          sound={practice.sound}
          onHold={practice.hold}
          below={Math.max(isWord ? COVERED : 0, height / 6 - 60)}
        />
      )}
      {isWord && (
        <AlwaysOpenModal
          sub="Definitions"
          itemDefinitions={practice.item as DefinedWord | undefined}
          activity={visit.activity}
          playingDisable={isBusy}
        />
      )}
    </ExerciseFrame>
  );
});

const sentences: Kind = { find: findSentence, playsFirst: true };
const tongueTwisters: Kind = { find: findSentence, playsFirst: false };
const words: Kind = { find: findWord, playsFirst: true, isWord: true };

export const SentencePronunciationScreen = () => <SpokenExercise kind={sentences} />;
export const TongueTwisterScreen = () => <SpokenExercise kind={tongueTwisters} />;
export const WordPronunciationScreen = () => <SpokenExercise kind={words} />;

const styles = StyleSheet.create({
  page: { ...column, gap: 16, paddingVertical: 20, paddingHorizontal: THEME.BODY_HORIZONTAL },
  sentence: { alignItems: 'center', gap: 20, paddingVertical: 12 },
  card: { ...SURFACES.card, alignItems: 'center', gap: 16, padding: CARD_SPACE },
  text: { textAlign: 'center' },
  listen: { boxShadow: SURFACES.card.boxShadow },
});
