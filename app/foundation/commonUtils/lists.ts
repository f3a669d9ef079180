import type { Maybe } from '../records/common';
import type { SkillAverage } from '../records/english';
import { storedNumber } from '../typedDigits';

/** The name of a field, or with dots one inside it: `time.start`. */
export type FieldPath<T> = Extract<keyof T, string> | `${Extract<keyof T, string>}.${string}`;

export const fieldOf = (record: object | undefined, path: string): unknown =>
  path.split('.').reduce<unknown>((value, name) => (value as Maybe<Readonly<Record<string, unknown>>>)?.[name], record);

const isMissing = (value: unknown): value is null | undefined => value === null || value === undefined;

/**
 * Without the empty entries that other programs of the school leave in their lists. They may also store something else
 * in place of a list.
 */
export const filled = <Entry>(list: Maybe<readonly Maybe<Entry>[]>): readonly Entry[] =>
  Array.isArray(list) ? list.filter((entry) => !isMissing(entry)) : [];

/** Entries without the field come last in either direction. */
function sorted<T extends object>(list: Maybe<readonly T[]>, field: FieldPath<T>, direction: 1 | -1): T[] {
  const stored = (list ?? []).map((entry) => ({
    entry,
    value: fieldOf(entry, field) as Maybe<number | string | Date>,
  }));
  // Some offices store the numbers as texts, and then 10 would come before 2.
  const isNumeric = stored.every(({ value }) => isMissing(value) || storedNumber(value) !== undefined);
  const keyed = isNumeric ? stored.map(({ entry, value }) => ({ entry, value: storedNumber(value) })) : stored;
  keyed.sort(({ value: a }, { value: b }) => {
    if (isMissing(a) || isMissing(b)) return Number(isMissing(a)) - Number(isMissing(b));
    return a < b ? -direction : a > b ? direction : 0;
  });
  return keyed.map(({ entry }) => entry);
}

export const orderByAsc = <T extends object>(list: Maybe<readonly T[]>, field: FieldPath<T>): T[] =>
  sorted(list, field, 1);

export const orderByDesc = <T extends object>(list: Maybe<readonly T[]>, field: FieldPath<T>): T[] =>
  sorted(list, field, -1);

/** Only the first entry for each value of `uniqueField`. */
export function groupBy<T extends object>(
  list: Maybe<readonly T[]>,
  uniqueField: FieldPath<T>,
  orderField: FieldPath<T>,
): T[] {
  const firsts = new Map<unknown, T>();
  for (const entry of list ?? []) {
    const value = fieldOf(entry, uniqueField);
    if (!firsts.has(value)) firsts.set(value, entry);
  }
  return orderByAsc([...firsts.values()], orderField);
}

export type Group<T, Field extends string> = {
  readonly [Name in Field]: Name extends keyof T ? T[Name] : unknown;
} & { readonly data: readonly T[] };

/**
 * Groups the entries by the value of a field. Groups stand as their values first appear, but whole numbers such as date
 * keys come first and ascend, as the fields of any object do.
 */
export function groupByData<T extends object, Field extends FieldPath<T>>(
  list: Maybe<readonly T[]>,
  field: Field,
): Group<T, Field>[] {
  const groups: Record<string, [T, ...T[]]> = Object.create(null);
  for (const entry of list ?? []) {
    const value = String(fieldOf(entry, field));
    const group = groups[value];
    if (group) group.push(entry);
    else groups[value] = [entry];
  }
  return Object.values(groups).map((data) => ({ [field]: fieldOf(data[0], field), data }) as Group<T, Field>);
}

/** A copy of the list with the entry at its end. Others with the same key are left out. */
export const pushObjArray = <T extends object>(
  list: Maybe<readonly T[]>,
  entry: T,
  keyField: FieldPath<T> | 'key' = 'key',
): T[] => [...(list ?? []).filter((other) => fieldOf(other, keyField) !== fieldOf(entry, keyField)), entry];

/** A copy of the list in which the entry replaces the first with the same key, or comes last. */
export function updateObjArray<T extends object>(
  list: Maybe<readonly T[]>,
  entry: T,
  keyField: FieldPath<T> | 'key' = 'key',
): T[] {
  const entries = [...(list ?? [])];
  const place = entries.findIndex((other) => fieldOf(other, keyField) === fieldOf(entry, keyField));
  entries[place < 0 ? entries.length : place] = entry;
  return entries;
}

/** A copy of the list with the text at its end, and only there. */
export const pushStringArray = <Text extends string>(list: Maybe<readonly Text[]>, text: Text): Text[] => [
  ...removeStingArray(list, text),
  text,
];

export const removeObjArray = <T extends { readonly key?: unknown }>(list: Maybe<readonly T[]>, key: T['key']): T[] =>
  (list ?? []).filter((entry) => entry.key !== key);

export const removeStingArray = <Text extends string>(list: Maybe<readonly Text[]>, text: Text): Text[] =>
  (list ?? []).filter((other) => other !== text);

/** 0 for anything that is not a number. */
export const toNumber = (value: unknown): number => storedNumber(value) ?? 0;

export const sumArrayElement = (list: readonly unknown[]): number =>
  list.reduce<number>((total, value) => total + toNumber(value), 0);

export const sum = <T extends object>(list: readonly T[], field: FieldPath<T>): number =>
  sumArrayElement(list.map((entry) => fieldOf(entry, field)));

const SKILLS = ['vocabulary', 'grammar', 'reading', 'listening', 'speaking'] as const;

/** The average of each skill, over the results that have it. */
export const sumSkills = (results: readonly { readonly skills?: readonly SkillAverage[] }[]) =>
  SKILLS.map((key) => {
    const averages = results.flatMap(({ skills }) => skills?.find((skill) => skill.key === key) ?? []);
    return { key, totalCorrectBySkill: sum(averages, 'totalSkillCorrect') / (averages.length || 1) };
  });
