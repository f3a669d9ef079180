/*
 * Shows the chapters of the grammar course as pressable rows under a heading and a search field.
 * The rows and the state of reading come in as props, and a press hands the whole chapter back
 * through onChapter. The typed search text stays in local state and does not change the rows.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Identified } from '@/foundation/commonUtils';
import type { GrammarPart } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Heard } from '@/ui/Heard';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import type { Reading } from '@/ui/useLoad';
import { BackHeader } from './BackHeader';

type Chapter = Identified<GrammarPart>;

interface Props extends Reading {
  chapters: readonly Chapter[];
  onChapter: (chapter: Chapter) => unknown;
  goBack: () => unknown;
}

/**
 * What remains after the named props is taken as the state of reading and spread into the list, so
 * a new prop has to be named here or it ends up there too.
 */
export function GrammarInUseView({ chapters, onChapter, goBack, ...reading }: Props) {
  // The course has no search yet.
  const [search, setSearch] = useState('');
  return (
    <Page scrolls={false} bar={<BackHeader title="Back" goBack={goBack} border />}>
      <Heard role="heading">Grammar In Use</Heard>
      <List
        {...reading}
        rows={chapters}
        keyOf={({ id }) => id}
        gap={0}
        header={<Input kind="search" icon="search" placeholder="Grammar In Use" value={search} onChange={setSearch} />}
        renderRow={(chapter, index) => (
          <Touchable
            onPress={() => onChapter(chapter)}
            style={({ hovered }) => [styles.row, hovered && styles.hovered]}
          >
            {index > 0 && <View style={styles.line} />}
            <Text kind="heading" role="none" style={styles.name}>
              {chapter.name}
            </Text>
            <Icon name="chevron-right" color={THEME.SUB_TEXT} />
          </Touchable>
        )}
      />
    </Page>
  );
}

/**
 * The divider is placed absolutely at the top of a row, so it adds no height. Rows touch because
 * the list's gap is 0, and the row at index 0 has no divider, so three rows show two.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 60, paddingVertical: 10 },
  hovered: { backgroundColor: THEME.BLACK_ALPHA },
  line: { position: 'absolute', top: 0, left: 50, right: 0, height: 1, backgroundColor: THEME.BORDER_LIGHT_COLOR },
  name: { flex: 1 },
});
