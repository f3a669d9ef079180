/*
 * Builds a query of the web library from the plain lists that the JavaScript half sends. Filters
 * come first, then orders, then the starting point and the limit. Values pass through `fromSent`,
 * so references and timestamps are compared as such.
 */
import {
  collection,
  FieldPath,
  type Firestore,
  limit,
  orderBy,
  query,
  startAfter,
  where,
  type WhereFilterOp,
} from 'firebase/firestore';
import { fromSent, fromSentList, type Sent } from './values';

interface Filter {
  /**
   * The path in parts, so a field whose own name has a dot stays one part.
   */
  readonly fieldPath: readonly string[];
  readonly operator: string;
  readonly value: Sent;
}

interface Order {
  readonly fieldPath: readonly string[];
  readonly direction: 'ASCENDING' | 'DESCENDING';
}

interface Options {
  readonly limit?: number;
  /**
   * One value for each order, matched by position.
   */
  readonly startAfter?: readonly Sent[];
}

/** What the library's JavaScript half sends of a query, after the path of the collection and its kind. */
export type SentQuery = readonly [filters: readonly Filter[], orders: readonly Order[], options: Options];

const OPERATORS: Readonly<Record<string, WhereFilterOp>> = {
  EQUAL: '==',
  GREATER_THAN: '>',
  GREATER_THAN_OR_EQUAL: '>=',
  LESS_THAN: '<',
  LESS_THAN_OR_EQUAL: '<=',
  ARRAY_CONTAINS: 'array-contains',
};

/**
 * A limit that is missing or 0 adds no limit at all.
 */
export function toQuery(documents: Firestore, path: string, [filters, orders, options]: SentQuery) {
  return query(
    collection(documents, path),
    ...filters.map(({ fieldPath, operator, value }) =>
      where(new FieldPath(...fieldPath), OPERATORS[operator]!, fromSent(value, documents)),
    ),
    ...orders.map(({ fieldPath, direction }) =>
      orderBy(new FieldPath(...fieldPath), direction === 'ASCENDING' ? 'asc' : 'desc'),
    ),
    ...(options.startAfter ? [startAfter(...fromSentList(options.startAfter, documents))] : []),
    ...(options.limit ? [limit(options.limit)] : []),
  );
}
