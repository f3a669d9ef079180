import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { THEME } from '@/foundation/theme';
import { OnColour } from '@/ui/OnColour';
import { QuestionFrame } from '@/ui/Question';

interface Props {
  isGiven: boolean;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The box around a question. Its colour tells whether it is answered. */
export const AnswerBox = ({ isGiven, children, style }: Props) => (
  <QuestionFrame>
    <OnColour value>
      <View style={[styles.box, isGiven && styles.given, style]}>{children}</View>
    </OnColour>
  </QuestionFrame>
);

const styles = StyleSheet.create({
  box: { gap: 10, padding: 14, borderRadius: 16, backgroundColor: THEME.BACKGROUND_INVALID },
  given: { backgroundColor: THEME.BACKGROUND_VALID },
});
