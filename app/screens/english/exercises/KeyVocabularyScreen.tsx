/*
 * Presents new words on cards that can be swiped, each with its sound, meaning, example and
 * synonyms as far as they are there. One HeardWords object plays the recordings for all cards and
 * is tied to the same visit as the frame. While it plays, swiping and the header are locked, so
 * the word that is heard stays in view. Synonyms lead to the dictionary.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { useDictionary } from '@/stores/english/DictionaryStore';
import { HeardWords } from '@/stores/english/HeardWords';
import { useAppNavigation } from '@/ui/navigation';
import { Picture } from '@/ui/Picture';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { VoiceButton } from '@/ui/VoiceButton';
import { WordChips } from '@/views/speaking/WordChips';
import type { DefinedWord } from './AlwaysOpenModal';
import { ExerciseFrame } from './ExerciseFrame';
import { ExercisePages, ExerciseScroll } from './ExercisePages';
import { asStored } from './makePages';
import { useExercise } from './useExercise';
import { useSounding } from './useSounding';

interface NewWord extends DefinedWord {
  readonly pictureDownloadURL?: string;
}

/** New words: a card for each, with its recording. */
export default observer(function KeyVocabularyScreen() {
  const { visit, reading } = useExercise<NewWord, unknown>(asStored, true);
  // Kept in state so that all cards share one player for as long as the screen is mounted. A
  // player for each card could not tell the others to disable their buttons.
  const [heard] = useState(() => new HeardWords(visit));
  // The object is passed twice over: its begin function, and itself as the sound.
  useSounding(visit, heard.begin, heard);
  // The lock is either false or 'header', so the footer stays usable during playback and the
  // student can go on. With isHeard, the list is opened with isExercise false.
  return (
    <ExerciseFrame
      visit={visit}
      reading={reading}
      titleOf={({ word }) => word}
      isHeard
      locked={heard.playing && 'header'}
    >
      <ExercisePages
        visit={visit}
        locked={heard.playing}
        renderItem={({ item }) => (
          <ExerciseScroll>
            <WordCard word={item} heard={heard} />
          </ExerciseScroll>
        )}
      />
    </ExerciseFrame>
  );
});

/**
 * As an observer, the card redraws its button when playing changes, even if the pager doesn't
 * render the page again. The button needs a recording to appear, and is disabled while any word is
 * playing, not just its own.
 */
const WordCard = observer(function WordCard({ word, heard }: { word: NewWord; heard: HeardWords }) {
  const dictionary = useDictionary();
  // Handed to the dictionary store along with the synonym, since the store gets no navigation from
  // elsewhere in this card.
  const navigation = useAppNavigation();
  return (
    <View style={styles.card}>
      {word.pictureDownloadURL && <Picture source={word.pictureDownloadURL} fit="contain" style={styles.picture} />}
      <View style={styles.head}>
        <View style={styles.word}>
          <Text kind="title" level={2} style={styles.name}>
            {word.word}
          </Text>
          <RichText html={word.phonetic} />
        </View>
        {word.soundDownloadURL && (
          <VoiceButton size={40} disabled={heard.playing} onPlaying={() => heard.play(word)} style={styles.listen} />
        )}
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
          <WordChips words={word.synonyms} onDictionary={(synonym) => dictionary.showDefinition(synonym, navigation)} />
        </View>
      )}
    </View>
  );
});

/**
 * The picture takes a sixth of the view port but at least 120: a height of 600 would give 100 and
 * is raised to 120, while 900 gives 150.
 */
const styles = StyleSheet.create({
  card: { ...SURFACES.card, gap: 12, padding: 16 },
  picture: { width: '100%', height: Math.max(120, THEME.VIEW_PORT_HEIGHT / 6), borderRadius: THEME.CARD_RADIUS },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  word: { flex: 1 },
  name: { fontSize: THEME.FONT_H3 },
  listen: { boxShadow: SURFACES.card.boxShadow },
  synonyms: { gap: 8 },
});
