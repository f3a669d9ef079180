import { StyleSheet, View } from 'react-native';
import { SCHOOL, ZENT_SCHOOL } from '@/foundation/schoolFlavours';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { Picture } from '@/ui/Picture';

interface Props {
  onNotification: () => unknown;
  onProgram: () => unknown;
}

const LOGO = SCHOOL.key === ZENT_SCHOOL.key ? 42 : 60;

export const SchoolHeader = ({ onNotification, onProgram }: Props) => (
  <View style={styles.card}>
    <Picture source={SCHOOL.logo} size={LOGO} style={styles.logo} />
    <View style={styles.name}>
      <Picture source={THEME.LABEL_R} width="100%" height={40} label={SCHOOL.name} style={styles.label} />
    </View>
    <IconButton icon="bell" label={strings('notification')} onPress={onNotification} style={styles.button} />
    <IconButton icon="more-horizontal" label={strings('program')} onPress={onProgram} style={styles.button} />
  </View>
);

const styles = StyleSheet.create({
  card: {
    ...SURFACES.card,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 10,
  },
  logo: { flexShrink: 1 },
  name: { flex: 1 },
  label: { maxWidth: 150 },
  button: { borderRadius: 22, backgroundColor: THEME.BACKGROUND_PRIMARY },
});
