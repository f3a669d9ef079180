import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';

interface Props {
  html: Maybe<string>;
  /** Shows it as it is, with all its signs. */
  isText?: boolean;
}

/** What to do in an exercise. Nothing when the school did not say. */
export const InstructionBlock = ({ html, isText }: Props) =>
  html ? <View style={styles.block}>{isText ? <Text>{html}</Text> : <RichText html={html} />}</View> : null;

const styles = StyleSheet.create({ block: { paddingVertical: 4 } });
