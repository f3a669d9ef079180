/*
 * Runs a spoken conversation: its lines scroll in a list, with the microphone and the help sheet
 * lying over the foot of the page. One Conversation object holds the lines, the current position
 * and the sound, and both the list and the microphone work on it. Holding the microphone calls the
 * conversation, which changes its lines, and the observers redraw. Whenever the content grows, the
 * list scrolls to its end.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { useDictionary } from '@/stores/english/DictionaryStore';
import { Conversation } from '@/stores/english/Conversation';
import { column } from '@/ui/column';
import { useAppNavigation } from '@/ui/navigation';
import { Scroller } from '@/ui/Scroller';
import { Picture } from '@/ui/Picture';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { ConversationBubble } from '@/views/speaking/ConversationBubble';
import { WordChips } from '@/views/speaking/WordChips';
import { AlwaysOpenModal, COVERED } from './AlwaysOpenModal';
import { ExerciseFrame } from './ExerciseFrame';
import { InstructionBlock } from './InstructionBlock';
import { whole } from './makePages';
import { MicrophoneBar } from './MicrophoneBar';
import { useExercise } from './useExercise';
import { useSounding } from './useSounding';

/**
 * The microphone's size also enters the sum below: 120 + 54 + 12 = 186 is kept free under the last
 * line, so both change together.
 */
const MICROPHONE = 120;
/** So much lies over the foot of the list. */
const LAST_LINE = MICROPHONE + COVERED + 12;
/** A message that nothing could be heard covers so much more. */
const MESSAGE = 110;

export default observer(function ConversationScreen() {
  const { visit, reading } = useExercise(whole);
  // The initializer keeps one Conversation for as long as the screen is mounted. Creating it in
  // the render itself would start over with every redraw.
  const [talk] = useState(() => new Conversation(visit));
  // begin is handed over as a bare function, like hold and goOn further down, so these must work
  // without being called on their object.
  useSounding(visit, talk.begin, talk.sound);
  const { activity } = visit;
  return (
    <ExerciseFrame visit={visit} reading={reading}>
      <Lines talk={talk} />
      <View style={styles.microphone}>
        <MicrophoneBar sound={talk.sound} onHold={talk.hold} size={MICROPHONE} below={COVERED} />
      </View>
      <AlwaysOpenModal sub={activity?.name}>
        {activity?.pictureDownloadURL && <Picture source={activity.pictureDownloadURL} style={styles.picture} />}
        <RichText html={activity?.instruction} />
        {activity?.reading && <Vocabulary words={activity.reading} />}
      </AlwaysOpenModal>
    </ExerciseFrame>
  );
});

/** Milliseconds that the list needs to draw new lines. */
const SOON = 200;

const Lines = observer(function Lines({ talk }: { talk: Conversation }) {
  const { tip } = talk.sound;
  // The hint 'hold' takes no extra room. With any other tip, 186 + 110 = 296 is covered.
  const covered = LAST_LINE + (tip && tip !== 'hold' ? MESSAGE : 0);
  const list = useRef<ScrollView>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Without this, a timer could still fire after the list is gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  // Each change of size starts the wait again, so several lines that arrive within 200 ms lead to
  // one scroll, after the last of them.
  function showLast() {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => list.current?.scrollToEnd(), SOON);
  }
  return (
    <Scroller ref={list} covered={covered} onContentSizeChange={showLast} contentContainerStyle={styles.lines}>
      <InstructionBlock html={talk.visit.activity?.languageNotes} />
      {talk.lines.map((line, index) => (
        <ConversationBubble
          key={index}
          item={line}
          index={index}
          currentExercise={talk.currentExercise}
          playing={talk.sound.isBusy}
          startRecord={talk.sound.isBusy}
          lastKey={talk.lastKey}
          onPlayAudio={() => talk.play(line, index)}
          nextConversation={talk.goOn}
        />
      ))}
    </Scroller>
  );
});

/**
 * A component of its own, so the dictionary and navigation hooks run just when the exercise has
 * words to show.
 */
function Vocabulary({ words }: { words: string }) {
  const dictionary = useDictionary();
  const navigation = useAppNavigation();
  return (
    <>
      <Text kind="strong">Vocabulary:</Text>
      <WordChips words={words} onDictionary={(word) => dictionary.showDefinition(word, navigation)} />
    </>
  );
}

/**
 * With box-none, the strip across the page lets touches through to the lines behind it, while the
 * microphone inside still receives them.
 */
const styles = StyleSheet.create({
  lines: { ...column, gap: 14, padding: THEME.BODY_HORIZONTAL, paddingBottom: 0 },
  microphone: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  picture: { ...SURFACES.card, width: '100%', height: THEME.VIEW_PORT_HEIGHT / 5 },
});
