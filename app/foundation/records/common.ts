import type { DocumentRef, Fields, GeoPoint } from '@/platform/cloud/types';

/** The types of stored documents. Fields that may be missing are optional; those that may be empty hold null. */
export type Maybe<T> = T | null | undefined;

/** A number made of the digits of a date, such as 20260131 or 20260131143000, so that its order is that of time. */
export type DateKey = number;

/** Some offices store a number as a text, so `storedNumber` reads it. */
export type StoredNumber = number | string;

export interface Keyed<Key = string> {
  readonly key: Key;
}

/** One entry of a constant table, stored whole. Only the key is compared. */
export interface StatusRecord extends Keyed<number> {
  readonly text?: string;
  readonly name?: string;
}

/** Something with a name in both languages: `name` is English, `khName` Khmer. */
export interface Named extends Keyed {
  readonly name?: string | null;
  readonly khName?: string | null;
}

/** A file in the cloud, as different writers describe it: read its name from `filename`, else `fileName`, else `name`. */
export interface StoredFile {
  readonly key?: string;
  readonly downloadUrl: string;
  readonly filename?: string;
  readonly fileName?: string;
  readonly name?: string;
  readonly fileSize?: number;
  readonly fileType?: string;
  readonly type?: string;
}

/** A position in degrees, beside the same point as the database keeps it. */
export interface Position {
  readonly lat: number;
  readonly long: number;
  readonly geoPoint?: GeoPoint;
}

export type AnyRef = DocumentRef<unknown>;
export type { Fields };
