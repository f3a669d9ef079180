import { StyleSheet, View } from 'react-native';
import type { AcademicTerm, TermSection } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { LottieLoader } from '@/ui/LottieLoader';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import type { Reading } from '@/ui/useLoad';

interface Props {
  sections: readonly TermSection[];
  reading: Reading;
  goBack: () => unknown;
  onTerm: (term: AcademicTerm) => unknown;
}

/** The school's open years and terms, to choose from. */
export const TermListView = ({ sections, reading, goBack, onTerm }: Props) => (
  <Page scrolls={false} bar={<TitleHeaderBar goBack={goBack} title="Switch Term" />}>
    <List
      {...reading}
      rows={sections}
      keyOf={({ title }) => title}
      renderRow={({ title, data }) => (
        <View style={styles.section}>
          <View style={styles.title}>
            <Text kind="strong" role="heading">
              {title}
            </Text>
          </View>
          {data.map((term) => (
            <Touchable
              key={term.key}
              onPress={() => onTerm(term)}
              style={({ hovered }) => [styles.term, hovered && styles.hovered]}
            >
              <Text style={styles.name}>{term.name}</Text>
              <Icon name="chevron-right" color={THEME.BG_PRIMARY} />
            </Touchable>
          ))}
        </View>
      )}
      placeholder={<LottieLoader />}
    />
  </Page>
);

const styles = StyleSheet.create({
  section: { ...SURFACES.card, overflow: 'hidden' },
  title: { paddingVertical: 10, paddingHorizontal: 16, backgroundColor: THEME.BACKGROUND_PLACEHOLDER },
  term: { flexDirection: 'row', alignItems: 'center', minHeight: 52, paddingVertical: 8, paddingHorizontal: 16 },
  hovered: { backgroundColor: THEME.BACKGROUND_INPUT },
  name: { flex: 1 },
});
