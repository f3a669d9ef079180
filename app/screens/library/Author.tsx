/*
 * Shows the name of the author that a book refers to. `unknown` takes its place if the book has no
 * reference, and also as long as the document gives no name. Without either, nothing is drawn.
 */
import type { BookAuthor, Maybe } from '@/foundation/records';
import type { DocumentRef } from '@/platform/cloud';
import { Text } from '@/ui/Text';
import { useDocument } from '@/views/useDocument';

interface Props {
  authorRef: Maybe<DocumentRef<BookAuthor>>;
  /** Shown if no author is known. */
  unknown?: string;
}

const Name = ({ name }: { name?: string }) =>
  name ? (
    <Text kind="note" numberOfLines={1}>
      {name}
    </Text>
  ) : null;

/** The name of a book's author. */
export const Author = ({ authorRef, unknown }: Props) =>
  authorRef ? <Known authorRef={authorRef} unknown={unknown} /> : <Name name={unknown} />;

/**
 * A component of its own because hooks may not be called conditionally: Author decides first, so
 * `useDocument` has a reference on each render here.
 */
function Known({ authorRef, unknown }: { authorRef: DocumentRef<BookAuthor>; unknown?: string }) {
  return <Name name={useDocument(authorRef)?.name ?? unknown} />;
}
