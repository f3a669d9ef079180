import countries from '@/modules/countries.json';

export interface Country {
  /** In English, with the country's own name behind it where that differs. */
  readonly name: string;
  /** ISO 3166-1 alpha-2 */
  readonly abbreviation: string;
  /** Without the "+". */
  readonly callingCode: string;
  /** A picture within the address itself. */
  readonly flag: string;
}

/** Sorted by their English names. The table is large, so import it with `import()` where it is shown. */
export const COUNTRIES: readonly Country[] = countries;
