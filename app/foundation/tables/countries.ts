import countries from '@/modules/countries.json';

export interface Country {
  /** In English, and behind it in its own language where that differs. */
  readonly name: string;
  /** ISO 3166-1 alpha-2 */
  readonly abbreviation: string;
  /** Without the "+". */
  readonly callingCode: string;
  /** A picture within the address itself. */
  readonly flag: string;
}

/** By their English names. This is large: only what shows it fetches it, with `import()`. */
export const COUNTRIES: readonly Country[] = countries;
