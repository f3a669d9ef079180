import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { column } from '@/ui/column';
import { EmptyState } from '@/ui/EmptyState';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import type { Reading } from '@/ui/useLoad';
import { BookGrid } from './BookGrid';

interface Props extends Pick<ComponentProps<typeof BookGrid>, 'books' | 'onBook'> {
  text: string;
  onText: (text: string) => void;
  /** The text that is searched for. */
  searchText: string;
  reading: Reading;
  goBack: () => unknown;
}

export const SearchBookView = ({ text, onText, searchText, reading, books, onBook, goBack }: Props) => (
  <Page
    scrolls={false}
    bar={
      <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
        <View style={styles.column}>
          <Button
            title={strings('cancel')}
            icon="chevron-left"
            variant="quiet"
            isInLine
            onPress={goBack}
            style={styles.cancel}
          />
          <Input
            autoFocus
            kind="search"
            icon="search"
            placeholder={strings('searchBook')}
            value={text}
            onChange={onText}
          />
        </View>
      </SafeAreaContainer>
    }
  >
    <BookGrid
      {...reading}
      // Hides the results of an earlier search.
      books={reading.loading ? [] : books}
      onBook={onBook}
      empty={
        <EmptyState
          lottie={LottieAnimations.LOADING_TESTING}
          title={strings(searchText ? 'thisBookIsEmpty' : 'searchYourFavoriteBooks')}
          note={strings('searchBookMemo')}
        />
      }
    />
  </Page>
);

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  column: { ...column, gap: 4, paddingHorizontal: THEME.BODY_HORIZONTAL, paddingBottom: 12 },
  cancel: { alignSelf: 'flex-start' },
});
