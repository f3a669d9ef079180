import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { CONFIG } from '@/foundation/appConfig';
import type { SchoolSubject } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { useColumn } from '@/ui/column';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

/** The covers, by the keys of the subjects. */
const covers: Readonly<Record<string, typeof THEME.COVER_KHMER>> = {
  [CONFIG.MATH]: THEME.COVER_MATH,
  [CONFIG.PHYSICS]: THEME.COVER_PHYSICAL,
  [CONFIG.CHEMISTRY]: THEME.COVER_CHEMISTRY,
  [CONFIG.KHMER]: THEME.COVER_KHMER,
  [CONFIG.BIOLOGY]: THEME.COVER_BIOLOGY,
  [CONFIG.HISTORY]: THEME.COVER_HISTORY,
};

interface Props {
  subject: SchoolSubject;
  onSubject: (subject: SchoolSubject) => void;
}

export function VideoSubjectCard({ subject, onSubject }: Props) {
  const { column } = useColumn();
  const edge = (column - 130) / (column < 600 ? 2 : 2.8);
  const fontSize = Math.min(THEME.FONT_H5, (edge - LEFT - RIGHT) / LONGEST);
  return (
    <Touchable onPress={() => onSubject(subject)} style={[styles.card, { width: edge, height: edge }]}>
      <Picture source={covers[subject.key] ?? THEME.COVER_KHMER} fit="cover" style={StyleSheet.absoluteFill} />
      <LinearGradient colors={SHADE} locations={[0, 0.6, 1]} style={styles.shade} />
      <Text kind="strong" color={THEME.WHITE} numberOfLines={2} style={[styles.name, { fontSize }]}>
        {subject.name}
      </Text>
    </Touchable>
  );
}

const LEFT = 15;
const RIGHT = 4;
/** The width of "Mathematics", as a multiple of the font size. On phones it would not fit on one line otherwise. */
const LONGEST = 6.6;

/** Keeps the name readable, which lies on the drawing. It is dark over the top third, and fades out below. */
const SHADE = ['rgba(0,0,0,.65)', 'rgba(0,0,0,.45)', 'transparent'] as const;
const NAME_SHADOW = {
  textShadowColor: 'rgba(0,0,0,.55)',
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 3,
};

const styles = StyleSheet.create({
  card: { ...SURFACES.card, borderRadius: 2 * THEME.CARD_RADIUS, overflow: 'hidden' },
  shade: { position: 'absolute', top: 0, right: 0, left: 0, height: '55%' },
  name: { marginTop: 15, marginLeft: LEFT, marginRight: RIGHT, ...NAME_SHADOW },
});
