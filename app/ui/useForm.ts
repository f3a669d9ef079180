import { useState } from 'react';

type Texts<Values> = { [Name in keyof Values]: Values[Name] extends string ? Name : never }[keyof Values];

/** What is wrong with a value, in words, or only that something is. */
export type Errors<Values> = Readonly<Partial<Record<keyof Values, string | boolean>>>;

export interface Form<Values> {
  readonly values: Readonly<Values>;
  readonly errors: Errors<Values>;
  readonly change: (changes: Partial<Values>) => void;
  /** Replaces all marks. Typing leaves them as they are. */
  readonly mark: (errors: Errors<Values>) => void;
  readonly unmark: (name: keyof Values) => void;
  /** What the `Input` for a text takes. */
  readonly text: (name: Texts<Values>) => {
    readonly value: string;
    readonly error?: string | boolean;
    readonly onChange: (text: string) => void;
  };
}

/** What somebody fills in, and what was wrong with it when they sent it. */
export function useForm<Values extends object>(first: Values | (() => Values)): Form<Values> {
  const [values, setValues] = useState(first);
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
