/*
 * Shows a short conversation, a row of word chips and the microphone button with its tip. Holding
 * the button raises `listening`, which goes to the button and to each bubble as `startRecord`;
 * letting go lowers it. A short press raises `isTold` instead, which brings up the tip until the
 * next long press.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ConversationBubble } from '@/views/speaking/ConversationBubble';
import { HoldToSpeakTip } from '@/views/speaking/HoldToSpeakTip';
import { MicrophoneButton } from '@/ui/MicrophoneButton';
import { WordChips } from '@/views/speaking/WordChips';

const nothing = () => {};
/**
 * The first line is the other speaker's, the rest are the student's. The keys `right` and `wrong`
 * return as property names in `verdicts`, while `hello` and `open` have no result there.
 */
const lines = [
  { key: 'hello', script: 'Good evening, teacher!', speaker: { name: 'makara' } },
  { key: 'open', script: 'Good evening! How are you today?', speaker: { name: 'you' }, forStudent: true },
  { key: 'right', script: 'I am fine, thank you.', speaker: { name: 'you' }, forStudent: true },
  { key: 'wrong', script: 'See you tomorrow at the river.', speaker: { name: 'you' }, forStudent: true },
];
/**
 * Picks the lines by position, so moving or inserting a line above them would tie a verdict to the
 * wrong sentence. The `!` only satisfies the type checker and does nothing at run time.
 */
const verdicts = {
  right: { ...lines[2]!, correct: true, answer: [] },
  wrong: { ...lines[3]!, correct: false, answer: [] },
};

export function Speaking() {
  const [listening, setListening] = useState(false);
  const [isTold, setTold] = useState(false);
  // The words come as one string with uneven spacing, a space after the first comma and none after
  // the second, so `WordChips` is given both forms.
  return (
    <>
      {lines.map((item, index) => (
        <ConversationBubble
          key={item.key}
          item={item}
          index={index}
          currentExercise={verdicts}
          playing={false}
          startRecord={listening}
          onPlayAudio={nothing}
          nextConversation={nothing}
        />
      ))}
      <WordChips words="river, story,evening" onDictionary={nothing} />
      <View>
        {isTold && <HoldToSpeakTip />}
        <MicrophoneButton
          listening={listening}
          onPress={() => setTold(true)}
          onLongPress={() => {
            // Both updates fall into one batch, so the tip disappears in the same render in which
            // listening begins.
            setListening(true);
            setTold(false);
          }}
          onPressOut={() => setListening(false)}
        />
      </View>
      <View>
        <HoldToSpeakTip problem="not-allowed" />
        <MicrophoneButton disabled size={120} onPress={nothing} onLongPress={nothing} onPressOut={nothing} />
      </View>
    </>
  );
}
