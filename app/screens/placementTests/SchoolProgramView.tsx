import { StyleSheet, View } from 'react-native';
import type { SchoolProgram } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';

type Type = Routes['SCHOOL_PROGRAM']['selectType'];

/** The picker of levels has the title for programmes, although there is one for levels. */
const TITLES: Readonly<Partial<Record<Type, TextKey>>> = { CAMPUS: 'selectCampus', SHIFT: 'selectShift' };

interface Props {
  type: Type;
  rows: readonly SchoolProgram[];
  reading: Reading;
  onChoose: (picked: SchoolProgram) => void;
  onBack: () => void;
}

/** Shows both names in both languages. Campuses start with the English one, everything else with the Khmer one. */
const Names = ({ type, row }: { type: Type; row: SchoolProgram }) => {
  const [first, second] = type === 'CAMPUS' ? [row.name, row.khName] : [row.khName, row.name];
  return (
    <View style={styles.names}>
      {first ? <Text kind="strong">{first}</Text> : null}
      {second ? <Text kind="note">{second}</Text> : null}
    </View>
  );
};

export const SchoolProgramView = ({ type, rows, reading, onChoose, onBack }: Props) => (
  <Page bar={<GradientHeaderBar title={strings(TITLES[type] ?? 'selectProgram')} onBack={onBack} />} scrolls={false}>
    <List
      {...reading}
      rows={rows}
      keyOf={({ key }) => key}
      renderRow={(row) => (
        <Card onPress={() => onChoose(row)}>
          <Names type={type} row={row} />
          <Icon name="chevron-right" color={THEME.SUB_TEXT} />
        </Card>
      )}
    />
  </Page>
);

const styles = StyleSheet.create({ names: { flex: 1 } });
