/*
 * Puts a card of choices into a page with the video header, and lets the list show the state of
 * the reading. The caller owns the items, the reading and what a choice does.
 */
import type { ComponentProps } from 'react';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { CardListPlaceholder } from '@/ui/placeholders/CardListPlaceholder';
import type { Reading } from '@/ui/useLoad';
import { ChoiceCard } from './ChoiceCard';
import { VideoHeaderBar } from './VideoHeaderBar';

/**
 * Taken from the card's props, so both keep the same demands on an item.
 */
type Choices = ComponentProps<typeof ChoiceCard>['items'];

/**
 * All items form a single row, since one card surrounds them: five items give one row, and no
 * items give no rows, so the list counts as empty. With at most one row, a constant key is enough.
 */
interface Props<Item extends Choices[number]> {
  title?: string;
  items: readonly Item[];
  reading: Reading;
  onChoose: (item: Item) => void;
  goBack: () => unknown;
}

/** A page to choose a grade or a lesson. */
export const ChoicePage = <Item extends Choices[number]>({ title, items, reading, onChoose, goBack }: Props<Item>) => (
  <Page scrolls={false} bar={<VideoHeaderBar title={title} goBack={goBack} />}>
    <List
      {...reading}
      rows={items.length ? [items] : []}
      keyOf={() => 'choices'}
      renderRow={(choices) => <ChoiceCard items={choices} onChoose={onChoose} />}
      placeholder={<CardListPlaceholder />}
    />
  </Page>
);
