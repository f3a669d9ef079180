import type { Keyed, MyBook } from '@/foundation/records';
import { bookStudenRef } from '@/foundation/refs/bookRefs';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { cloud } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { drop, latest, loading } from '../base/actions';
import { readDocument, type Watched, watchList } from '../base/reads';
import type { BookStore } from './BookStore';

export const memberRef = (studentKey: string) => documentIn(bookStudenRef(), studentKey);
export const myBooksRef = (studentKey: string) => collectionIn<MyBook>(memberRef(studentKey), 'myBooks');

const NOTHING_READ = { wordsRead: 0, quizAverage: 0, passedBook: 0, readTime: 0, listenTime: 0, totalMyBooks: 0 };

/** The books that a student reads in the book club, and the progress in them. */
export const readingClub = {
  /** Watches the student's record in the club. A new member gets one. */
  checkStudentRegisration(this: BookStore, account: Keyed): Watched {
    const known = loading(this, 'loading', async (isCurrent) => {
      // Fails when the record may only be unknown on this device: otherwise an empty one would replace it.
      const member = await readDocument(memberRef(account.key));
      if (isCurrent()) await (member ? this.fetchHVQStudent(account) : this.registerStudent(account));
    });
    const release = () => {
      drop(this, 'loading');
      this.watchers.release('member');
    };
    return Object.assign(known, { release });
  },

  /** Resolves when the record is known, or is no longer watched. */
  fetchHVQStudent(this: BookStore, { key }: Keyed): Promise<void> {
    return new Promise((resolve, reject) => {
      this.watchers.hold('member', () => {
        const release = cloud.watch(
          memberRef(key),
          ({ fields }) => {
            if (fields) this.hvqStudent = fields;
            resolve();
          },
          reject,
        );
        return () => {
          release();
          resolve();
        };
      });
    });
  },

  async registerStudent(this: BookStore, { key }: Keyed) {
    const profileRef = documentIn(studentProfileRef(), key);
    const member = { key, profileRef, myBooks: [], assignments: [], assessment: NOTHING_READ };
    const isCurrent = latest(this, 'member');
    await cloud.send({ set: memberRef(key), fields: member });
    if (isCurrent()) this.hvqStudent = member;
  },

  fetchMyBooks(this: BookStore, studentKey: string): Watched {
    return watchList(this.watchers, 'my books', myBooksRef(studentKey), (books) => {
      this.studentBooks = books;
    });
  },
};
