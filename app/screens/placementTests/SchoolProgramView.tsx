import { StyleSheet, View } from 'react-native';
import type { Campus } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';

interface Props {
  language: Language;
  campuses: readonly Campus[];
  reading: Reading;
  onChoose: (campus: Campus) => void;
  onBack: () => void;
}

export const SchoolProgramView = ({ language, campuses, reading, onChoose, onBack }: Props) => (
  <Page bar={<GradientHeaderBar title={strings('selectCampus')} language={language} onBack={onBack} />} scrolls={false}>
    <List
      {...reading}
      rows={campuses}
      keyOf={({ key }) => key}
      renderRow={(campus) => (
        <Card onPress={() => onChoose(campus)}>
          <View style={styles.names}>
            <Text kind="strong">{campus.name}</Text>
            {campus.khName ? <Text kind="note">{campus.khName}</Text> : null}
          </View>
          <Icon name="chevron-right" color={THEME.SUB_TEXT} />
        </Card>
      )}
    />
  </Page>
);

const styles = StyleSheet.create({ names: { flex: 1 } });
