import { pageKey, toNull } from '@/foundation/commonUtils';
import type { LessonComment } from '@/foundation/records';
import { createId, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { entriesOf } from '@/foundation/outbox';
import { schoolTime } from '@/foundation/schoolTime';
import { documentIn } from '@/platform/cloud/values';
import { useStores } from '@/stores';
import type { ClassStore } from '@/stores/openClass/classStore';
import { writingAt } from '@/stores/outbox/drafts';
import { useClassStore } from '@/stores/useClassStore';
import { useLoad } from '@/ui/useLoad';
import type { LessonTalk } from '@/views/lessons/LessonPage';

type Author = Pick<ClassStore, 'uid' | 'account'>;

function commentBy({ uid, account }: Author, comment: string): LessonComment {
  const now = schoolTime();
  const { displayName, photoURL, trx_id, email, full_name, fileUrl, key = '', gender, mobile_phone } = account;
  return {
    key: createId(),
    created_at: now,
    created_by: uid ?? '',
    created_byRef: documentIn(studentProfileRef(), uid),
    page_key: pageKey(now),
    studentData: {
      displayName,
      photoURL: toNull(photoURL),
      trx_id,
      email,
      full_name,
      fileUrl,
      key,
      gender,
      mobile_phone,
    },
    comment,
  };
}

/** The comments and the score of the open lesson, and the field for a new comment. */
export function useLessonTalk(): LessonTalk {
  const { outbox, student } = useStores();
  const store = useClassStore();
  const { topicComments, uid, parentAccount, selectedTopic, isLecturer } = store;
  const lessonKey = selectedTopic?.key;
  const unsent = entriesOf(outbox.at('lessonComment', lessonKey), ({ what }) => what.comment, topicComments);

  const reading = useLoad(`comments of ${lessonKey}`, store.fetchSelectedTopicComments);
  useLoad(`exercise of ${lessonKey}`, async () => {
    if (!isLecturer) await student.exerciseAnswerCompleted(lessonKey);
  });

  return {
    reading,
    comments: [...topicComments, ...unsent],
    userId: uid,
    parentAccount,
    writing: {
      send: (text) => store.postTopicComment(commentBy(store, text)),
      ...writingAt(outbox, 'lessonComment', lessonKey),
    },
  };
}
