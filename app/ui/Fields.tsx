import { createContext, type ReactNode, type RefObject, useContext, useEffect, useState } from 'react';
import { Platform, type TextInput, type TextInputProps } from 'react-native';

type Field = RefObject<TextInput | null>;

interface Chain {
  readonly fields: readonly Field[];
  readonly join: (field: Field) => () => void;
  readonly onEnd?: () => unknown;
}

const ChainOfForm = createContext<Chain | null>(null);

interface Props {
  /** Called for Enter in the last field, for example to send the form. */
  onEnd?: () => unknown;
  children: ReactNode;
}

/**
 * Stands around the fields of a form. Enter leads from each `Input` to the next. All of them have to be there from the
 * start.
 */
export function Fields({ onEnd, children }: Props) {
  const [fields, setFields] = useState<readonly Field[]>([]);
  const [join] = useState(() => (field: Field) => {
    setFields((others) => [...others, field]);
    return () => setFields((all) => all.filter((other) => other !== field));
  });
  return <ChainOfForm value={{ fields, join, onEnd }}>{children}</ChainOfForm>;
}

/** The keyboard of a phone has to go, or it would cover the rest of the page. */
const isReal = Platform.OS === 'web' && !!globalThis.matchMedia?.('(pointer: fine)').matches;

/** With a real keyboard, Enter leaves a field its focus, so that the text can be corrected. */
export function keepFocus({ multiline, blurOnSubmit, onSubmitEditing }: TextInputProps): TextInputProps {
  if (!isReal || (multiline && !blurOnSubmit)) return {};
  if (!multiline) return { blurOnSubmit: false };
  return {
    blurOnSubmit: false,
    // Otherwise Enter would start a new line.
    onKeyPress(event) {
      const { key, shiftKey, isComposing } = event.nativeEvent as unknown as KeyboardEvent;
      if (key !== 'Enter' || shiftKey || isComposing) return;
      event.preventDefault();
      onSubmitEditing?.(event as never);
    },
  };
}

/** What Enter does in an `Input`. With several lines it starts a new one. */
export function useEnter(field: Field, hasLines = false): TextInputProps {
  const chain = useContext(ChainOfForm);
  const join = chain?.join;
  useEffect(() => join?.(field), [join, field]);
  if (!chain || hasLines) return {};
  const { fields, onEnd } = chain;
  const next = fields[fields.indexOf(field) + 1];
  if (!next) return { enterKeyHint: 'done', onSubmitEditing: onEnd && (() => void onEnd()) };
  // Keeps the keyboard open between two fields.
  return { enterKeyHint: 'next', submitBehavior: 'submit', onSubmitEditing: () => next.current?.focus() };
}
