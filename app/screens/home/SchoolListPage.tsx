import type { ComponentProps } from 'react';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import type { Reading } from '@/ui/useLoad';

type ListProps<Row> = Pick<
  ComponentProps<typeof List<Row>>,
  'rows' | 'keyOf' | 'renderRow' | 'empty' | 'header' | 'gap' | 'short'
>;

interface Props<Row> extends ListProps<Row> {
  title: string;
  /** The state of reading. Rows that were known before are shown meanwhile. */
  reading: Reading;
}

/** A page with a list about the school, such as events, partners or holidays. */
export function SchoolListPage<Row>({ title, reading, ...list }: Props<Row>) {
  const { goBack } = useAppNavigation();
  return (
    <Page scrolls={false} bar={<GradientHeaderBar title={title} onBack={goBack} />}>
      <List {...reading} {...list} />
    </Page>
  );
}
