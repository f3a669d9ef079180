/*
 * Builds the queries for the library and its readers without reading anything itself. Books,
 * slides, sections, authors and trending entries lie below the school's own document, which
 * `storesRef` supplies. The club's members and the placement tests are collections at the root, so
 * no school key is part of their paths.
 */
import type { Query } from '@/platform/cloud';
import { collectionIn, increment } from '@/platform/cloud/values';
import type { BookAuthor, BookClubMember, BookSection, BookSlide, LibraryBook } from '../records';
import { storesRef } from './cloudRefs';

export const incrementRef = increment;

export const bookRef = () => collectionIn<LibraryBook>(storesRef(), 'book_store_books');
export const bookSlideRef = () => collectionIn<BookSlide>(storesRef(), 'book_store_slides');
export const bookSectionsRef = () => collectionIn<BookSection>(storesRef(), 'book_store_sections');
export const bookAuthorRef = () => collectionIn<BookAuthor>(storesRef(), 'book_store_authors');
export const bookTrendingRef = () => collectionIn(storesRef(), 'book_store_trending');

/** The members of the book club. Each has a collection `myBooks`. */
export const bookStudenRef = (): Query<BookClubMember> => ({ collection: 'student_HVQ' });
export const bookAssignmentRef = (): Query => ({ collection: 'general_placement_test' });
