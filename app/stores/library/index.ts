import { usePageStore } from '../pageStores';
import { BookStore } from './BookStore';
import { readingClub } from './readingClub';

type Capabilities = typeof readingClub;

declare module './BookStore' {
  interface BookStore extends Capabilities {}
}

Object.assign(BookStore.prototype, readingClub);

export { BookStore };

export const useBookStore = () => usePageStore('book', BookStore);
