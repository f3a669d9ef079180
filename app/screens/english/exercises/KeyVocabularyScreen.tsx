import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { recordingName } from '@/foundation/englishExercises';
import { SURFACES, THEME } from '@/foundation/theme';
import { alert } from '@/platform/alerts';
import { useDictionary } from '@/stores/DictionaryStore';
import type { ExerciseVisit, MakePages } from '@/stores/exercise/ExerciseVisit';
import { playRecording } from '@/ui/audio/playRecording';
import { useAppNavigation, useWhenCovered } from '@/ui/navigation';
import { Picture } from '@/ui/Picture';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { VoiceButton } from '@/ui/VoiceButton';
import { WordChips } from '@/views/speaking/WordChips';
import type { DefinedWord } from './AlwaysOpenModal';
import { ExerciseFrame } from './ExerciseFrame';
import { ExercisePages, ExerciseScroll } from './ExercisePages';
import { useExercise } from './useExercise';

interface Word extends DefinedWord {
  readonly pictureDownloadURL?: string;
}

const asStored: MakePages<Word> = (items) => items as readonly Word[];

/** Between the turn of a page and its word. */
const PAUSE = 300;

/** Plays the words. One that ends counts, also when its page was left meanwhile. */
function useWords(visit: ExerciseVisit<Word>) {
  const [playing, setPlaying] = useState(0);
  const recordings = useRef(new Set<() => void>());

  function play(word: Word | undefined) {
    if (!word) return;
    setPlaying((count) => count + 1);
    const silence = playRecording(word.soundDownloadURL ?? '', recordingName(visit.activity, word), {
      onEnd(how) {
        recordings.current.delete(silence);
        setPlaying((count) => count - 1);
        if (how === 'missing') alert('Access Denied', 'File not found.');
        else if (how !== 'refused') visit.finish(word);
      },
    });
    recordings.current.add(silence);
  }
  function silenceAll() {
    recordings.current.forEach((silence) => silence());
    recordings.current.clear();
  }
  useWhenCovered(() => {
    silenceAll();
    setPlaying(0);
  });
  useEffect(() => silenceAll, []);
  return { isPlaying: playing > 0, play };
}

/** New words with their pictures, to be heard one after the other. */
export default observer(function KeyVocabularyScreen() {
  const { visit, reading } = useExercise<Word, never>(asStored);
  const navigation = useAppNavigation();
  const dictionary = useDictionary();
  const { isPlaying, play } = useWords(visit);
  const { activity, page, startDate, isFetching } = visit;
  useEffect(() => {
    if (!activity || isFetching) return;
    const timer = setTimeout(() => play(visit.items[page]), PAUSE);
    return () => clearTimeout(timer);
    // A word plays when its page opens, and not when anything else changes.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [activity, isFetching, startDate, page]);
  return (
    <ExerciseFrame
      visit={visit}
      reading={reading}
      titleOf={({ word }) => word}
      isUnscored
      header={{ disabled: isPlaying }}
    >
      <ExercisePages
        visit={visit}
        locked={isPlaying}
        renderItem={({ item }) => (
          <WordCard
            word={item}
            isPlaying={isPlaying}
            onPlay={() => play(item)}
            onSynonym={(synonym) => dictionary.showDefinition(synonym, navigation)}
          />
        )}
      />
    </ExerciseFrame>
  );
});

interface CardProps {
  word: Word;
  isPlaying: boolean;
  onPlay: () => void;
  onSynonym: (word: string) => void;
}

function WordCard({ word, isPlaying, onPlay, onSynonym }: CardProps) {
  const { height } = useWindowDimensions();
  return (
    <ExerciseScroll>
      <View style={styles.card}>
        {word.pictureDownloadURL && (
          <View style={styles.picture}>
            <Picture source={word.pictureDownloadURL} fit="contain" width="100%" height={Math.max(120, height / 6)} />
          </View>
        )}
        <View style={styles.row}>
          <View style={styles.word}>
            <Text kind="title" level={2}>
              {word.word}
            </Text>
            <RichText html={word.phonetic} color={THEME.SUB_TEXT} />
          </View>
          <VoiceButton size={40} disabled={isPlaying} onPlaying={onPlay} />
        </View>
        {word.pos && (
          <Text kind="label" color={THEME.LINK}>
            {word.pos}
          </Text>
        )}
        <RichText html={word.definition} />
        {word.examples && (
          <View>
            <Text kind="strong">Example:</Text>
            <RichText html={word.examples} />
          </View>
        )}
        {word.synonyms && (
          <View style={styles.synonyms}>
            <Text kind="strong">Synonyms:</Text>
            <WordChips words={word.synonyms} onDictionary={onSynonym} />
          </View>
        )}
      </View>
    </ExerciseScroll>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14, padding: 16, ...SURFACES.card },
  picture: { overflow: 'hidden', borderRadius: THEME.CARD_RADIUS, backgroundColor: THEME.BACKGROUND_INPUT },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  word: { flex: 1 },
  synonyms: { gap: 8 },
});
