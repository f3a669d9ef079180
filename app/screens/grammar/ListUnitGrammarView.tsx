/*
 * Shows a chapter's units as cards below the chapter's name. The state of reading goes on to the
 * list unchanged, and pressing a card hands its unit to onUnit. The bar is given no border, so its
 * bottom line stays white.
 */
import { StyleSheet } from 'react-native';
import type { Identified } from '@/foundation/commonUtils';
import type { GrammarPart, Maybe } from '@/foundation/records';
import { ACCENT } from '@/ui/accent';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { BackHeader } from './BackHeader';

type Unit = Identified<GrammarPart>;

interface Props extends Reading {
  chapter: Maybe<GrammarPart>;
  unitList: readonly Unit[];
  onUnit: (unit: Unit) => unknown;
  goBack: () => unknown;
}

/**
 * The chapter may be missing: the title is then empty, but the list and the way back still work.
 */
export const ListUnitGrammarView = ({ chapter, unitList, onUnit, goBack, ...reading }: Props) => (
  <Page scrolls={false} bar={<BackHeader title="Grammar In Use" goBack={goBack} />}>
    <List
      {...reading}
      rows={unitList}
      keyOf={({ id }) => id}
      gap={10}
      header={
        <Text kind="title" level={2}>
          {chapter?.name}
        </Text>
      }
      renderRow={(unit) => (
        <Card onPress={() => onUnit(unit)}>
          <Icon name="arrow-right-circle" color={ACCENT} />
          <Text kind="strong" style={styles.name}>
            {unit.name}
          </Text>
        </Card>
      )}
    />
  </Page>
);

/**
 * The name takes the width that the icon leaves, so long names wrap inside the card.
 */
const styles = StyleSheet.create({ name: { flex: 1 } });
