import { StyleSheet, View } from 'react-native';
import { batchOf, type StudentProfile } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/Icon';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';
import { PersonPhoto } from '@/views/PersonPhoto';
import { useDocument, usePresence } from '@/views/useDocument';

interface Props {
  childKey: string;
  onContinue: (child: StudentProfile) => unknown;
}

const dots: Readonly<Record<string, string>> = {
  online: THEME.COLOR_CORRECT,
  away: THEME.COLOR_INCORRECT,
  offline: THEME.SUB_TEXT,
};

export function ChildSummaryCard({ childKey, onContinue }: Props) {
  const child = useDocument(documentIn(studentProfileRef(), childKey));
  const status = usePresence(childKey);
  if (!child) return <CardPlaceholder />;
  const batch = batchOf(child, child.program_academic);
  return (
    <Card onPress={() => onContinue(child)} style={styles.card}>
      <PersonPhoto fileUrl={child.fileUrl} size={60} dot={status ? dots[status] : undefined} />
      <View style={sharedStyles.words}>
        <Text kind="heading" numberOfLines={2}>
          {child.full_name}
        </Text>
        <Text>{batch?.name ? `ថ្នាក់ទី ${batch.name}` : 'Unknown'}</Text>
        <Text kind="note">{strings('checkDetail')}</Text>
      </View>
      <Icon name="chevron-right" color={THEME.BG_PRIMARY} />
    </Card>
  );
}

const styles = StyleSheet.create({ card: { flexWrap: 'wrap' } });
