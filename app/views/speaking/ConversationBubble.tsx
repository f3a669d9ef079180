/*
 * Draws one line of a conversation, with its sound and, for the student, its result. That result
 * is looked up by the key of the line; it picks the colour of the bubble and decides, together
 * with lastKey and isPassed, whether the student may go on despite a mistake. Playing and moving
 * on are left to the callbacks.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ConversationLine, SpokenLine } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { behindWhite } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { VoiceButton } from '@/ui/VoiceButton';

interface Props {
  item: ConversationLine;
  /** The index among the visible lines. */
  index: number;
  /** The results of the lines that were said, by their keys. */
  currentExercise: Readonly<Record<string, SpokenLine>>;
  /**
   * Blocks the bubble, the voice button and the Continue button, so that no second sound is
   * started from here meanwhile.
   */
  playing: boolean;
  /** The microphone listens. */
  startRecord: boolean;
  /**
   * The line with this key never offers Continue.
   */
  lastKey?: string;
  onPlayAudio: () => unknown;
  nextConversation: (index: number) => unknown;
}

/**
 * A line of a conversation. The student's own lines are on the right, in a colour that tells whether they were right.
 */
export function ConversationBubble({ item, index, currentExercise, playing, startRecord, lastKey, ...on }: Props) {
  // Passing a line leaves its result wrong, so the result alone would keep the button there, and a
  // second press would move on twice.
  const [isPassed, setPassed] = useState(false);
  const { key, script, forStudent, speaker } = item;
  // Has three states: true, false, and undefined for a partner's line or one that was not said
  // yet.
  const verdict = forStudent ? currentExercise[key]?.correct : undefined;
  const colour = verdict === undefined ? OPEN : verdict ? CORRECT : THEME.COLOR_WRONG;
  // Compared with false, because a plain negation would also let the student skip a line that was
  // not said yet.
  const mayPass = verdict === false && key !== lastKey && !isPassed;
  return (
    <View style={[styles.line, forStudent && styles.own]}>
      {speaker?.name ? (
        <Text kind="strong" style={styles.speaker}>
          {speaker.name}
        </Text>
      ) : null}
      <View style={[styles.row, forStudent && styles.mirrored]}>
        <Touchable
          disabled={playing || !item.soundDownloadURL}
          onPress={on.onPlayAudio}
          style={[styles.bubble, forStudent && { backgroundColor: colour }]}
        >
          <Text color={forStudent ? THEME.WHITE : THEME.TEXT}>{script}</Text>
        </Touchable>
        {item.soundDownloadURL && (
          <VoiceButton
            isSmall
            size={16}
            disabled={playing || startRecord}
            onPlaying={on.onPlayAudio}
            style={(playing || startRecord) && styles.dim}
          />
        )}
      </View>
      {mayPass && (
        <Button
          small
          title="Continue"
          variant="second"
          disabled={playing}
          onPress={() => {
            setPassed(true);
            on.nextConversation(index);
          }}
          style={styles.pass}
        />
      )}
    </View>
  );
}

/**
 * Reckoned once, when the module loads. The component above reads both only while rendering, which
 * happens after that, so they may stand below it.
 */
const OPEN = behindWhite(THEME.LINK, 4.5);
const CORRECT = behindWhite(THEME.COLOR_CORRECT, 4.5);

const styles = StyleSheet.create({
  line: { alignItems: 'flex-start', gap: 4 },
  own: { alignItems: 'flex-end' },
  speaker: { textTransform: 'capitalize' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, alignSelf: 'stretch' },
  mirrored: { flexDirection: 'row-reverse' },
  bubble: { ...SURFACES.card, width: '66%', minHeight: 44, justifyContent: 'center', padding: 14 },
  dim: { opacity: 0.65 },
  pass: { backgroundColor: THEME.WHITE },
});
