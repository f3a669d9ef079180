import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';

interface Props {
  html: Maybe<string>;
  /** Shows the text as it is, not as HTML. */
  isText?: boolean;
}

/** The instruction of an exercise, if there is one. */
export const InstructionBlock = ({ html, isText }: Props) =>
  html ? <View style={styles.block}>{isText ? <Text>{html}</Text> : <RichText html={html} />}</View> : null;

const styles = StyleSheet.create({ block: { paddingVertical: 4 } });
