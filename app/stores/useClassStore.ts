import { useState } from 'react';
import { useStores } from '.';
import type { ClassStore } from './classStore';
import { useLecturerStore } from './lecturer';
import type { discussion } from './student/discussion';
import type { lessonDetails } from './student/lessonDetails';
import type { chats } from './student/chats';

type Shared = typeof discussion &
  Pick<typeof lessonDetails, 'fetchSelectedTopicComments' | 'postTopicComment'> &
  Pick<typeof chats, 'onCreateChat' | 'fetchChats' | 'fetchOlderChats' | 'clearChat'>;

/** The store of whoever has a class open, for pages that lecturers share with students and parents. */
export function useClassStore(): ClassStore & Shared {
  const { student } = useStores();
  const lecturer = useLecturerStore();
  // At a sign-out the page still shows for a moment when nobody is a lecturer any more.
  const [store] = useState(() => (student.teacherAccount ? lecturer : student));
  return store;
}
