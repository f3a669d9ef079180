import { useEffect, useState } from 'react';
import { keepTyped, typedIn } from '@/services/typedForms';

type Texts<Values> = { [Name in keyof Values]: Values[Name] extends string ? Name : never }[keyof Values];

/** Which fields are wrong. A text also says why. */
export type Errors<Values> = Readonly<Partial<Record<keyof Values, string | boolean>>>;

export interface Form<Values> {
  readonly values: Readonly<Values>;
  readonly errors: Errors<Values>;
  readonly change: (changes: Partial<Values>) => void;
  /** Replaces all errors. Typing does not remove them. */
  readonly mark: (errors: Errors<Values>) => void;
  readonly unmark: (name: keyof Values) => void;
  /** The properties for an `Input`. */
  readonly text: (name: Texts<Values>) => {
    readonly value: string;
    readonly error?: string | boolean;
    readonly onChange: (text: string) => void;
  };
}

/**
 * The values of a form, and the errors that were found when it was sent. If the form has a name, what was typed is still
 * there after a reload, until somebody leaves the form. Passwords must not be kept, so their forms have none.
 */
export function useForm<Values extends object>(first: Values | (() => Values), name?: string): Form<Values> {
  const [values, setValues] = useState<Values>(() => ({
    ...(first instanceof Function ? first() : first),
    ...(name && typedIn(name)),
  }));
  useEffect(() => (name ? keepTyped(name, values) : undefined), [name, values]);
  useEffect(() => () => (name ? keepTyped(name) : undefined), [name]);
  const [errors, mark] = useState({} as Errors<Values>);
  const change = (changes: Partial<Values>) => setValues((now) => ({ ...now, ...changes }));
  return {
    values,
    errors,
    change,
    mark,
    unmark: (name) => mark((now) => ({ ...now, [name]: undefined })),
    text: (name) => ({
      value: values[name] as string,
      error: errors[name],
      onChange: (text) => change({ [name]: text } as Partial<Values>),
    }),
  };
}
