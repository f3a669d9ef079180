import { createContext, type ReactNode, type RefObject, useContext, useEffect, useState } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

type Field = RefObject<TextInput | null>;

interface Chain {
  readonly fields: readonly Field[];
  readonly join: (field: Field) => () => void;
  readonly onEnd?: () => unknown;
}

const ChainOfForm = createContext<Chain | null>(null);

interface Props {
  /** What Enter does in the last field, such as sending the form. */
  onEnd?: () => unknown;
  children: ReactNode;
}

/** Around the fields of a form: Enter leads from each `Input` to the next one. All of them are there from the start. */
export function Fields({ onEnd, children }: Props) {
  const [fields, setFields] = useState<readonly Field[]>([]);
  const [join] = useState(() => (field: Field) => {
    setFields((others) => [...others, field]);
    return () => setFields((all) => all.filter((other) => other !== field));
  });
  return <ChainOfForm value={{ fields, join, onEnd }}>{children}</ChainOfForm>;
}

/** For `Input`: what Enter does in it. In a text of several lines it begins a new one. */
export function useEnter(field: Field, hasLines = false): TextInputProps {
  const chain = useContext(ChainOfForm);
  const join = chain?.join;
  useEffect(() => join?.(field), [join, field]);
  if (!chain || hasLines) return {};
  const { fields, onEnd } = chain;
  const next = fields[fields.indexOf(field) + 1];
  if (!next) return { enterKeyHint: 'done', onSubmitEditing: onEnd && (() => void onEnd()) };
  // The keyboard stays open on the way.
  return { enterKeyHint: 'next', submitBehavior: 'submit', onSubmitEditing: () => next.current?.focus() };
}
