import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { useLecturerStore } from '@/stores/lecturer';
import { Card } from '@/ui/Card';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { RemarkBadge } from '@/views/RemarkBadge';

/** Lets a lecturer choose whether a student is present. */
export default observer(function SelectPolicyScreen() {
  const lecturer = useLecturerStore();
  const { goBack } = useAppNavigation();
  const { selectedPolicy } = useRoute<RouteProp<Routes, 'SELECT_POLICY'>>().params;
  const reading = useLoad('remarks', lecturer.fetchRemarkPolicy);
  return (
    <Page scrolls={false} bar={<GradientHeaderBar title="Policy" onBack={goBack} />}>
      <List
        {...reading}
        rows={lecturer.remarkPolicies}
        keyOf={({ key }) => key}
        renderRow={({ key, kh_name, name }) => (
          <Card
            onPress={() => {
              selectedPolicy({ key, kh_name, name });
              goBack();
            }}
          >
            <Text kind="strong" style={styles.name}>
              {kh_name}
            </Text>
            <RemarkBadge name={name} />
            <Icon name="chevron-right" size={20} color={THEME.SUB_TEXT} />
          </Card>
        )}
      />
    </Page>
  );
});

const styles = StyleSheet.create({ name: { flex: 1 } });
