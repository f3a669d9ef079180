/*
 * Shows one tile per question, which plays its recording through `listen` from the taking context.
 * The tile starts with an icon and a number in its label, and gains a word once `studentAnswer`
 * holds a choice. While the shared playing flag is set, all tiles are dimmed and can't be pressed,
 * so a second recording can't be started from here.
 */
import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { chosenOf } from '@/stores/placementTest/choosing';
import { HOVERED } from '@/ui/accent';
import { SquareIcon } from '@/ui/SquareIcon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { SetCard } from './SetCard';
import { isAnswered, type SectionProps, useIsPlaying, useTaking } from './taking';

/** Recordings of words. The name of a question is the word itself, so it must only be shown as an answer. */
export function ListeningSection({ set }: SectionProps) {
  const { listen } = useTaking();
  const isPlaying = useIsPlaying();
  return (
    <SetCard set={set}>
      <View style={styles.tiles}>
        {set.questions.map((question, place) => {
          // The word comes from the student's answer, never from `question.name`, which would give
          // the solution away. Unanswered, it is an empty string: no text is drawn, and the label
          // of the first tile is trimmed to "Listen 1". If "library" was chosen for the second,
          // its label is "Listen 2 library".
          const word = chosenOf(question.studentAnswer)[0]?.name ?? '';
          return (
            <Touchable
              key={question.key}
              aria-label={`${strings('listen')} ${place + 1} ${word}`.trim()}
              disabled={isPlaying}
              onPress={() => listen(set, question)}
              style={({ hovered }) => [
                styles.tile,
                isAnswered(question) && styles.given,
                hovered && HOVERED,
                isPlaying && styles.waiting,
              ]}
            >
              <SquareIcon source={IMAGES.VOICE} size={24} />
              {word ? <Text kind="heading">{word}</Text> : null}
            </Touchable>
          );
        })}
      </View>
    </SetCard>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minWidth: 64,
    minHeight: 56,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderWidth: 1.5,
    borderColor: 'transparent',
    borderRadius: 16,
    backgroundColor: THEME.BACKGROUND_INVALID,
  },
  given: { backgroundColor: THEME.BACKGROUND_VALID },
  waiting: { opacity: 0.6 },
});
