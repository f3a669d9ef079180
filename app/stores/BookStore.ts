import { makeAutoObservable } from 'mobx';
import type { ReadingBook, ReadingReport } from '@/foundation/records';
import { usePageStore } from './pageStores';

/** The school's library and what somebody reads of it. */
export class BookStore {
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  /**
   * Hears how the reading of a book goes on: for how long in milliseconds, where its sound is in seconds, and how much
   * is read in percent. The school keeps none of it yet, so `onKept` never gets the changed record.
   */
  onReadBook(
    _book: ReadingBook,
    _readingTime: number,
    _listeningTime: number,
    _percentage: number,
    _report: ReadingReport,
    _onKept: (isKept: boolean, book: ReadingBook) => void,
  ) {}
}

export const useBookStore = () => usePageStore('book', BookStore);
