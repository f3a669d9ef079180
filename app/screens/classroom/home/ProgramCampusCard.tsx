import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { Campus, Maybe, ProgramAcademic } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { GradientBehind } from '@/ui/GradientBehind';

interface Props {
  admission: ProgramAcademic;
  className?: Maybe<string>;
  campus: Maybe<Campus>;
  onCampus: () => unknown;
  language: Language;
}

/** What the student learns, and where. */
export const ProgramCampusCard = ({ admission, className, campus, onCampus, language }: Props) => (
  <View style={styles.block}>
    <View style={styles.program}>
      <Text kind="strong" numberOfLines={1} style={styles.name}>
        {admission.name}
      </Text>
      {className ? (
        <>
          <View style={styles.dot} />
          <Text kind="heading">{className}</Text>
        </>
      ) : null}
    </View>
    {campus && (
      <Touchable onPress={onCampus} style={styles.campus}>
        <GradientBehind colors={THEME.KESTA_GRADIENT_2} />
        <View style={styles.texts}>
          <Text kind="heading" numberOfLines={1} color={THEME.WHITE}>
            {textIn(language, campus)}
          </Text>
          <Text kind="note" numberOfLines={2} color={THEME.WHITE}>
            {strings('contactMoreInfo')}
          </Text>
        </View>
        <Picture source={THEME.CAMPUS} size={40} />
      </Touchable>
    )}
  </View>
);

const styles = StyleSheet.create({
  block: { gap: 5 },
  program: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
  dot: { width: 5, height: 5, borderRadius: 3, backgroundColor: THEME.TEXT },
  campus: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 7,
    paddingHorizontal: 16,
    borderRadius: 16,
    overflow: 'hidden',
  },
  texts: { flex: 1 },
});
