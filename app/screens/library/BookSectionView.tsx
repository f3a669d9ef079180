import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Identified } from '@/foundation/commonUtils';
import type { BookSection } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { type FeatherName, Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';

const USUAL = 'book';

interface Props {
  sections: readonly Identified<BookSection>[];
  reading: Reading;
  goBack: () => unknown;
}

/** The sections of the library. They can't be opened or searched yet. */
export function BookSectionView({ sections, reading, goBack }: Props) {
  const [keywords, setKeywords] = useState('');
  return (
    <Page scrolls={false} bar={<TitleHeaderBar title="Search" goBack={goBack} />}>
      <List
        {...reading}
        gap={0}
        rows={sections}
        keyOf={({ id }) => id}
        renderRow={(section, index) => (
          <View style={[styles.row, index > 0 && styles.line]}>
            <Icon name={String(section.icon ?? USUAL) as FeatherName} usual={USUAL} />
            <Text kind="strong" style={styles.name}>
              {section.name}
            </Text>
            <Icon name="chevron-right" color={THEME.SUB_TEXT} />
          </View>
        )}
        header={<Input kind="search" icon="search" placeholder="Keywords" value={keywords} onChange={setKeywords} />}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 56 },
  line: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: THEME.BG_PRIMARY },
  name: { flex: 1 },
});
