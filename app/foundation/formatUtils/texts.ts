import type { SelectedClass } from '../records/classes';
import type { Maybe } from '../records/common';
import type { Language } from '../translator';

export const toCapitalize = (text?: Maybe<string>): string | null => (text ? text.toUpperCase().trim() : null);

export const upperFirst = (text: string): string => text.trim().replace(/^\w/, (letter) => letter.toUpperCase());

export const displayRemove_ = (text: string): string => text.replaceAll('_', ' ');

export const checkUrl = (value: unknown): value is string => typeof value === 'string' && /https?:\/\//i.test(value);

export const validFile = (value: unknown): value is string => typeof value === 'string' && /files?:\/\//i.test(value);

export const removeStrFile = (path: string): string => path.replace('file://', '');

export const matchStr = (text: string): boolean => /^[\w-]*$/.test(text);

interface TwoLanguages {
  readonly name?: Maybe<string>;
  readonly text?: Maybe<string>;
  readonly khName?: Maybe<string>;
  readonly khmer_text?: Maybe<string>;
}

/** The name of the subject that a class teaches. */
export function subjectIn(language: Language, { schedule_subject }: SelectedClass): string {
  const { name, name_en } = schedule_subject?.subject ?? {};
  return (language === 'kh' ? name : name_en) ?? '';
}

/** A record's name in this language, or in the other one when the school has written only that. */
export function textIn(language: Language, record: Maybe<TwoLanguages>): string {
  const khmer = record?.khName || record?.khmer_text;
  const english = record?.name || record?.text;
  return (language === 'kh' ? khmer || english : english || khmer) || '';
}
