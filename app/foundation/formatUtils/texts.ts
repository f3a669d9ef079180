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

/** Records name these fields differently. `name` is in the language that has no field of its own. */
const NAMES = ['name', 'text'] as const;
const NAMES_IN = {
  en: ['enName', 'name_en', 'en_name', 'enname'],
  kh: ['nameKh', 'khName', 'name_kh', 'kh', 'khmer_text'],
} as const;

type Field = (typeof NAMES | (typeof NAMES_IN)[Language])[number];
type TwoLanguages = { readonly [Name in Field]?: Maybe<string> };

/**
 * A record's name in this language, or in the other one when the school has written only that. The few pages where it
 * then has to stay empty choose the field themselves.
 */
export function textIn(language: Language, record: Maybe<TwoLanguages>): string {
  const fields = [...NAMES_IN[language], ...NAMES, ...NAMES_IN.en, ...NAMES_IN.kh];
  return fields.map((field) => record?.[field]).find(Boolean) ?? '';
}

/** The name of the subject that a class teaches. Empty if the school has not written it in this language. */
export function subjectIn(language: Language, { schedule_subject }: Pick<SelectedClass, 'schedule_subject'>): string {
  const { name, name_en } = schedule_subject?.subject ?? {};
  return (language === 'kh' ? name : name_en) ?? '';
}
