import { createContext, type ReactNode, useContext, useId } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { ChoiceGroup } from './ChoiceGroup';

const NameId = createContext<string | undefined>(undefined);

interface Props {
  /** Needed if the question stands apart from its answer. Then its text has the same one. */
  id?: string;
  children: ReactNode;
}

/** Stands around a question and its answer, which screen readers name after the text in `Asked`. */
export function QuestionFrame({ id, children }: Props) {
  const own = useId();
  return <NameId value={id ?? own}>{children}</NameId>;
}

/** The text of a question, without its files and answers. */
export function Asked({ id, ...rest }: Props & { style?: StyleProp<ViewStyle> }) {
  const own = useAsked();
  return <View id={id ?? own} {...rest} />;
}

interface AnswersProps {
  /** More than one can be picked. */
  areSeveral?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The answers to choose from. */
export function Answers({ areSeveral, ...rest }: AnswersProps) {
  const named = { 'aria-labelledby': useAsked(), ...rest };
  return areSeveral ? <View role="group" {...named} /> : <ChoiceGroup role="radiogroup" {...named} />;
}

/** For `aria-labelledby` of whatever answers a question. Undefined outside of one. */
export const useAsked = () => useContext(NameId);
