import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { column } from '@/ui/column';
import { useCatchSecondTap } from '@/ui/useCatchSecondTap';
import { useIsLow } from '@/ui/useIsLow';
import type { SectionViewProps, Writing } from './types';

interface Props {
  writing: Writing;
  section: SectionViewProps['section'] | null;
  /** Has to scroll by itself, beginning with `top`. A sheet over it, such as the topic, belongs here too. */
  children: (top: ReactNode) => ReactNode;
}

/** The frame of every section, with the instruction above the questions. In a low window it scrolls with them. */
export function SectionFrame({ writing: { SectionHeader }, section, children }: Props) {
  useCatchSecondTap(true);
  const isLow = useIsLow();
  const instruction = section && (
    <View role="heading">
      <SectionHeader section={section} />
    </View>
  );
  return (
    <View style={styles.page}>
      {!isLow && <View style={styles.header}>{instruction}</View>}
      <View style={styles.page}>{children(isLow && instruction)}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: {
    ...column,
    paddingTop: 12,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
});
