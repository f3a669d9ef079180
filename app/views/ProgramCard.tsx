import { StyleSheet, View } from 'react-native';
import type { Maybe, ProgramAcademic } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { Text } from '@/ui/Text';

interface Props {
  program: Maybe<ProgramAcademic>;
  /** Lets the parent choose another programme. */
  onChange: () => unknown;
}

/** The selected programme of a child. */
export const ProgramCard = ({ program, onChange }: Props) => (
  <Card>
    <View style={styles.texts}>
      <Text kind="heading">{program?.name}</Text>
      <Text kind="note">{program?.program?.khName}</Text>
    </View>
    <IconButton icon="more-vertical" label={strings('studyProgram')} onPress={onChange} />
  </Card>
);

const styles = StyleSheet.create({ texts: { flex: 1 } });
