import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings, type TextKey, translator } from '@/foundation/translator';
import { column } from '@/ui/column';
import { fontGeorgiaBold } from '@/ui/fonts';
import { GradientBackground } from '@/ui/GradientBackground';
import { Text } from '@/ui/Text';

export const INSET = THEME.BODY_HORIZONTAL_24;

interface Props {
  title?: TextKey;
  /** White all over. */
  noBackground?: boolean;
  children: ReactNode;
}

/** A part of a tab that shows many things: its colours reach from edge to edge, its content stays where one can read it. */
export const HomeSection = ({ title, noBackground, children }: Props) => (
  <GradientBackground noBackground={noBackground}>
    <View style={styles.column}>
      {title && (
        <Text
          kind="heading"
          english={fontGeorgiaBold}
          style={translator.locale === 'en' ? styles.englishTitle : undefined}
        >
          {strings(title)}
        </Text>
      )}
      {children}
    </View>
  </GradientBackground>
);

const styles = StyleSheet.create({
  column: { ...column, padding: INSET, paddingTop: 28, gap: 12 },
  englishTitle: { fontSize: THEME.FONT_H5 },
});
