import BookPages from './BookPages';
import type { BookReaderProps } from './types';

export type * from './types';

export const BookReader = ({ onPlace, onPress, onLink, onFailure, ...book }: BookReaderProps) => (
  <BookPages
    {...book}
    onPlace={async (place) => onPlace(place)}
    onPress={async () => onPress()}
    onLink={async (address) => onLink(address)}
    onFailure={async () => onFailure()}
    // Only the book itself scrolls.
    dom={{ style: { flex: 1 }, scrollEnabled: false }}
  />
);
