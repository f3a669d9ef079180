import type { ReactElement } from 'react';
import type { ClassworkAssignment } from '@/foundation/records';
import { Awaited } from '@/ui/Awaited';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { CardListPlaceholder } from '@/ui/placeholders/CardListPlaceholder';

interface Props {
  title: string;
  works: readonly ClassworkAssignment[];
  loading: boolean;
  goBack: () => unknown;
  renderWork: (work: ClassworkAssignment) => ReactElement;
}

/** The works of a class, newest first. */
export const WorkList = ({ title, works, loading, goBack, renderWork }: Props) => (
  <Page scrolls={false} bar={<TitleHeaderBar goBack={goBack} title={title} />}>
    <List
      rows={loading ? [] : works}
      keyOf={({ key }) => key}
      renderRow={renderWork}
      empty={
        loading ? (
          <Awaited>
            <CardListPlaceholder />
          </Awaited>
        ) : undefined
      }
    />
  </Page>
);
