/*
 * Puts a BookGrid below a header for going back, with the name of the chosen section, genre or
 * author above the books. The page itself does not scroll and leaves that to the list, so the name
 * is passed as the list's header.
 */
import type { ComponentProps } from 'react';
import type { BookSection, Maybe } from '@/foundation/records';
import { type Language, strings } from '@/foundation/translator';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { BookGrid } from './BookGrid';

interface Props extends Pick<ComponentProps<typeof BookGrid>, 'books' | 'onBook'> {
  /**
   * Only `kh` selects `nameKh`; any other language gets `name`.
   */
  language: Language;
  /** The section, genre or author whose books are shown. */
  selectedAction: Maybe<Pick<BookSection, 'name' | 'nameKh'>>;
  /**
   * Leaves out the books and their handler, so that they come from the view's own props alone.
   */
  reading: Omit<ComponentProps<typeof BookGrid>, 'books' | 'onBook'>;
  goBack: () => unknown;
}

export const BookGridView = ({ language, selectedAction, reading, goBack, ...grid }: Props) => (
  <Page scrolls={false} bar={<GradientHeaderBar title={strings('cancel')} onBack={goBack} />}>
    <BookGrid
      {...reading}
      {...grid}
      header={
        <Text kind="title" style={{ fontSize: 20 }}>
          {language === 'kh' ? selectedAction?.nameKh : selectedAction?.name}
        </Text>
      }
    />
  </Page>
);
