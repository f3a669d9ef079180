import { useState } from 'react';
import { useStores } from './useStores';
import type { ClassStore } from './openClass/classStore';
import type { LecturerStore } from './lecturer';
import type { discussion } from './openClass/discussion';
import type { lessonDetails } from './openClass/lessonDetails';
import type { chats } from './openClass/chats';

type Shared = typeof discussion &
  Pick<typeof lessonDetails, 'fetchSelectedTopicComments' | 'postTopicComment'> &
  Pick<typeof chats, 'onCreateChat' | 'fetchChats' | 'fetchOlderChats' | 'clearChat'>;

/**
 * The store of the lecturer, if one is signed in, for pages that students and parents have too. It was made by the
 * lecturer's own pages, which lead here, so that nobody else loads its code.
 */
export function useLecturerIfAny(): LecturerStore | undefined {
  const { student, lecturer } = useStores();
  // Remembered, since the page is still shown for a moment after a sign-out, when `teacherAccount` is already false.
  const [store] = useState(() => (student.teacherAccount ? lecturer : undefined));
  return store;
}

/** The store that holds the open class, for pages that students, parents and lecturers share. */
export function useClassStore(): ClassStore & Shared {
  const { student } = useStores();
  return useLecturerIfAny() ?? student;
}
