/*
 * Draws the book club page from its props alone: a tall parallax head with the current book, and
 * below it any problem, the ranking card and the assignments in two columns. The presses go back
 * to the screen through callbacks. The cover of the current book is also the background of the
 * head, with a default picture if there is none.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Identified } from '@/foundation/commonUtils';
import type { BookClubMember, MyBook } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { DictionaryIcon } from '@/ui/DictionaryIcon';
import { Icon } from '@/ui/Icon';
import { Notice } from '@/ui/Notice';
import { ParallaxHeaderScrollView } from '@/ui/parallax/ParallaxHeaderScrollView';
import { Text } from '@/ui/Text';
import { Touchable, type TouchableProps } from '@/ui/Touchable';
import type { Reading } from '@/ui/useLoad';
import { BookTile } from './BookTile';
import { CurrentBook } from './CurrentBook';
import { StatusRankingCard } from './StatusRankingCard';

/**
 * The screen passes one problem and one retry here, merged from its two loads.
 */
interface Props extends Pick<Reading, 'problem' | 'onRetry'> {
  /**
   * Stands in the navigation bar. The screen passes an empty text for a student without a name.
   */
  displayName: string;
  hvqStudent: BookClubMember;
  /** A book is being added to the student's own. */
  progress: boolean;
  /**
   * `id` is the key of a tile. `readCompletion` is printed with a percent sign and no conversion,
   * so it has to be a percentage already: 45 reads “45%”, while 0.45 would read “0.45%”.
   */
  assignments: readonly Identified<MyBook>[];
  /**
   * The screen's handler does nothing without a current book, so it can be passed on in either
   * case.
   */
  onContinue: () => void;
  onDictionary: () => void;
  goBack: () => unknown;
}

/** The student's current book with its progress, and the other books. */
export function BookClubView({ hvqStudent, assignments, problem, onRetry, ...rest }: Props) {
  // The head takes 65% of the window but at least HEAD: a height of 800 gives 520, while 400 would
  // give 260 and gets 340. HEAD is declared further down, which works because it is only read when
  // the component is drawn.
  const { height } = useWindowDimensions();
  // `currentBook` can be missing. The ranking card is then left out, but the assignments are still
  // listed.
  const { currentBook, assessment } = hvqStudent;
  return (
    <ParallaxHeaderScrollView
      windowHeight={Math.max(HEAD, height * 0.65)}
      backgroundSource={currentBook?.coverDownloadUrl ?? THEME.DEFAULT_LESSON}
      navBarColor="rgba(255,255,255,0.97)"
      navBarTitle={rest.displayName}
      navBarTitleComponent={
        <Text kind="heading" numberOfLines={1} style={styles.title}>
          {rest.displayName}
        </Text>
      }
      navBarView={{
        Left: (
          <RoundButton aria-label={strings('back')} onPress={rest.goBack}>
            <Icon name="chevron-left" size={20} color={THEME.WHITE} />
          </RoundButton>
        ),
        Right: (
          <RoundButton aria-label={strings('dictionary')} onPress={rest.onDictionary}>
            <DictionaryIcon fill={THEME.WHITE} width={16} height={16} />
          </RoundButton>
        ),
      }}
      headerView={<CurrentBook book={currentBook} progress={rest.progress} onContinue={rest.onContinue} />}
    >
      <View style={styles.content}>
        <Notice problem={problem} onRetry={onRetry} />
        <View style={styles.row}>
          <Icon name="align-left" />
          <Text kind="strong" style={styles.grow}>
            My Assignment
          </Text>
          <Icon name="chevron-right" color={THEME.SUB_TEXT} />
        </View>
        {currentBook && <StatusRankingCard book={currentBook} assessment={assessment} />}
        <View style={styles.books}>
          {assignments.map((book) => (
            <View key={book.id} style={styles.half}>
              <BookTile name={book.name} cover={book.coverDownloadUrl}>
                <View style={styles.line}>
                  <Text kind="note" style={styles.grow}>
                    Assignment
                  </Text>
                  <Text kind="label">{book.readCompletion}%</Text>
                </View>
              </BookTile>
            </View>
          ))}
        </View>
      </View>
    </ParallaxHeaderScrollView>
  );
}

/** The least height with room for a title of two lines and the button, also in low windows. */
const HEAD = 340;

/**
 * The area to press is 44 by 44, while the badge that is seen is only 28. `rest` comes after
 * `style`, so a style from the caller would replace the button's instead of adding to it.
 */
const RoundButton = ({ children, ...rest }: TouchableProps & { children: React.ReactNode }) => (
  <Touchable style={styles.button} {...rest}>
    <View style={styles.badge}>{children}</View>
  </Touchable>
);

/**
 * Two tiles of 47.5% leave 5% of the row, which `space-between` puts between them. Wider tiles or
 * a column gap above that 5% would push the second tile onto a row of its own. With an odd number
 * of books, the last one stands on the left.
 */
const styles = StyleSheet.create({
  title: { textAlign: 'center', textTransform: 'capitalize' },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  badge: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'rgba(0,0,0,.55)',
  },
  content: { gap: 20, padding: THEME.BODY_HORIZONTAL, paddingBottom: 32 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 52 },
  grow: { flex: 1 },
  books: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 24 },
  half: { width: '47.5%' },
  line: { flexDirection: 'row', gap: 8 },
});
