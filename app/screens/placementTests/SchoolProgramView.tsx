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

interface Props {
  language: Language;
  campuses: readonly Campus[];
  loading: boolean;
  problem?: 'failed' | 'offline';
  onChoose: (campus: Campus) => void;
  onRetry: () => unknown;
  onBack: () => void;
}

export const SchoolProgramView = ({ language, campuses, loading, problem, onChoose, onRetry, onBack }: Props) => (
  <Page bar={<GradientHeaderBar title={strings('selectCampus')} language={language} onBack={onBack} />} scrolls={false}>
    <List
      // What was read earlier may be another list.
      rows={loading || problem ? [] : campuses}
      keyOf={({ key }) => key}
      loading={loading}
      problem={problem}
      onRetry={onRetry}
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
