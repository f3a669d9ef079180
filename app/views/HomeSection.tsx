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
  /** Leaves out the gradient. */
  noBackground?: boolean;
  children: ReactNode;
}

/** A part of a tab with many sections. Its background is as wide as the window, its content as wide as the column. */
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
