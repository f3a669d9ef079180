import type { Query } from '@/platform/cloud';
import { collectionIn, increment } from '@/platform/cloud/values';
import { storesRef } from './cloudRefs';

export const incrementRef = increment;

export const bookRef = () => collectionIn(storesRef(), 'book_store_books');
export const bookSlideRef = () => collectionIn(storesRef(), 'book_store_slides');
export const bookSectionsRef = () => collectionIn(storesRef(), 'book_store_sections');
export const bookAuthorRef = () => collectionIn(storesRef(), 'book_store_authors');
export const bookTrendingRef = () => collectionIn(storesRef(), 'book_store_trending');

/** The members of the book club, each with `myBooks`. */
export const bookStudenRef = (): Query => ({ collection: 'student_HVQ' });
export const bookAssignmentRef = (): Query => ({ collection: 'general_placement_test' });
