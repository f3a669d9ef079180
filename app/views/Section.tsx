import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Card } from '@/ui/Card';
import { Text } from '@/ui/Text';

interface Props {
  title?: string;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A titled part of a page. */
export const Section = ({ title, children, style }: Props) => (
  <Card style={[styles.section, style]}>
    {title && <Text kind="label">{title}</Text>}
    {children}
  </Card>
);

const styles = StyleSheet.create({
  section: { flexDirection: 'column', alignItems: 'stretch', gap: 12, minHeight: 0 },
});
