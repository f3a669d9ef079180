import { StyleSheet, View } from 'react-native';
import type { BookClubMember } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Button } from '@/ui/Button';
import { GradientBackground } from '@/ui/GradientBackground';
import { Text } from '@/ui/Text';

interface Props {
  book: BookClubMember['currentBook'];
  progress: boolean;
  onContinue: () => void;
}

const READ = 100;

/** The current book, at the bottom of its cover. Without a book, the button does nothing yet. */
export const CurrentBook = ({ book, progress, onContinue }: Props) => (
  <View style={styles.header}>
    <GradientBackground colors={['transparent', 'rgba(0,0,0,.55)', 'rgba(0,0,0,.8)']} style={styles.shade}>
      <Text kind="title" color={THEME.WHITE} style={styles.text}>
        {book?.name}
      </Text>
      <Button
        title={!book ? 'Assignment' : book.readCompletion === READ ? 'Read Again' : 'Continue Reading'}
        busy={progress}
        disabled={progress}
        onPress={book ? onContinue : undefined}
        style={styles.button}
      />
      <Text color={THEME.WHITE} numberOfLines={3} style={styles.text}>
        Read more Learn more, Your knowledge grows.
      </Text>
    </GradientBackground>
  </View>
);

const styles = StyleSheet.create({
  header: { flex: 1, justifyContent: 'flex-end' },
  shade: { alignItems: 'center', gap: 14, paddingTop: 60, paddingBottom: 20, paddingHorizontal: 24 },
  text: { textAlign: 'center' },
  button: { minWidth: 220 },
});
