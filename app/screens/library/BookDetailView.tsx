/*
 * Draws a book's cover, name, author, read button and description. It keeps no state: the screen
 * passes in what is going on and handles the presses. The cover and the button both call `onRead`,
 * and both are disabled during a download, so that a second press cannot start another one.
 */
import { StyleSheet, View } from 'react-native';
import type { LibraryBook } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { fontGeorgiaBold } from '@/ui/fonts';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Icon } from '@/ui/Icon';
import { Page } from '@/ui/Page';
import { PressArea } from '@/ui/PressArea';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { PlainText } from '@/views/PlainText';
import { Author } from './Author';

interface Props {
  book: LibraryBook;
  /** The book is being added to the student's own. */
  progress: boolean;
  /** The book's file is being downloaded. */
  fetchingBook: boolean;
  /**
   * May be asynchronous, as the screen's is; the view does not use the result.
   */
  onRead: () => unknown;
  goBack: () => unknown;
}

/**
 * The two flags differ: `fetchingBook` changes the button's title and disables it, while
 * `progress` is only passed on as `busy`.
 */
export const BookDetailView = ({ book, progress, fetchingBook, onRead, goBack }: Props) => (
  <Page bar={<ModalHeader onPress={goBack} />}>
    <View style={styles.middle}>
      <PressArea disabled={fetchingBook} onPress={onRead} style={styles.cover}>
        <ThumbnailImage source={{ uri: book.coverFileDetail?.downloadUrl }} size="720" style={styles.picture} />
      </PressArea>
      <Text kind="title" style={styles.name}>
        {book.name}
      </Text>
      <View style={styles.author}>
        <Author authorRef={book.authorRef} unknown="Unknown" />
        <Icon name="chevron-right" size={16} color={THEME.SUB_TEXT} />
      </View>
      <Button
        title={fetchingBook ? `${strings('download')}...` : strings('readNow')}
        busy={progress || fetchingBook}
        disabled={fetchingBook}
        onPress={onRead}
        style={styles.read}
      />
    </View>
    <Text kind="heading" english={fontGeorgiaBold} style={styles.heading}>
      {strings('moreInfo')}
    </Text>
    <PlainText html={book.description} />
  </Page>
);

/**
 * The picture has a fixed size, so the texts do not move when it arrives. Cover and picture share
 * a radius because the shadow follows the cover's corners, and a square picture would stick out
 * over them. The button takes 77% of the width until it reaches 420, at about 545.
 */
const styles = StyleSheet.create({
  middle: { alignItems: 'center', gap: 14 },
  cover: { borderRadius: THEME.CARD_RADIUS, backgroundColor: THEME.WHITE, boxShadow: SURFACES.floating.boxShadow },
  picture: { width: 220, height: 330, borderRadius: THEME.CARD_RADIUS },
  name: { maxWidth: 480, textAlign: 'center' },
  author: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  read: { width: '77%', maxWidth: 420, marginTop: 6 },
  heading: { marginTop: 20 },
});
