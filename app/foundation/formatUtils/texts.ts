import type { Maybe } from '../records/common';

export const toCapitalize = (text?: Maybe<string>): string | null => (text ? text.toUpperCase().trim() : null);

export const upperFirst = (text: string): string => text.trim().replace(/^\w/, (letter) => letter.toUpperCase());

export const displayRemove_ = (text: string): string => text.replaceAll('_', ' ');

export const checkUrl = (value: unknown): value is string => typeof value === 'string' && /https?:\/\//i.test(value);

export const validFile = (value: unknown): value is string => typeof value === 'string' && /files?:\/\//i.test(value);

export const removeStrFile = (path: string): string => path.replace('file://', '');

export const matchStr = (text: string): boolean => /^[\w-]*$/.test(text);
