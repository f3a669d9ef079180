import { StyleSheet, View } from 'react-native';
import type { Campus, Maybe, ProgramAcademic } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Text } from '@/ui/Text';
import { CampusCard } from '@/views/CampusCard';

interface Props {
  admission: ProgramAcademic;
  className?: Maybe<string>;
  campus: Maybe<Campus>;
  onCampus: () => unknown;
}

/** The student's programme and campus. */
export const ProgramCampusCard = ({ admission, className, campus, onCampus }: Props) => (
  <View style={styles.block}>
    <View style={styles.program}>
      <Text kind="strong" numberOfLines={1} style={styles.name}>
        {admission.name}
      </Text>
      {className ? (
        <>
          <View style={styles.dot} />
          <Text kind="heading" numberOfLines={1} style={styles.class}>
            {className}
          </Text>
        </>
      ) : null}
    </View>
    {campus && <CampusCard campus={campus} onPress={onCampus} />}
  </View>
);

const styles = StyleSheet.create({
  block: { gap: 5 },
  program: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  // A long name of the class is shortened before that of the programme.
  name: { flexShrink: 0, maxWidth: '75%' },
  class: { flexShrink: 1 },
  dot: { width: 5, height: 5, borderRadius: 3, backgroundColor: THEME.TEXT },
});
