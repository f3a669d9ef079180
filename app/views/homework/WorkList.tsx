import type { ReactElement } from 'react';
import type { ClassworkAssignment } from '@/foundation/records';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { CardListPlaceholder } from '@/ui/placeholders/CardListPlaceholder';
import type { Reading } from '@/ui/useLoad';

interface Props {
  title: string;
  works: readonly ClassworkAssignment[];
  reading: Reading;
  goBack: () => unknown;
  renderWork: (work: ClassworkAssignment) => ReactElement;
}

/** The works of a class, newest first. */
export const WorkList = ({ title, works, reading, goBack, renderWork }: Props) => (
  <Page scrolls={false} bar={<TitleHeaderBar goBack={goBack} title={title} />}>
    <List
      {...reading}
      rows={works}
      keyOf={({ key }) => key}
      renderRow={renderWork}
      placeholder={<CardListPlaceholder />}
    />
  </Page>
);
