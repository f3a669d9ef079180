import type { ReactNode } from 'react';
import type { LessonComment, Listed, Maybe } from '@/foundation/records';
import { Message } from '@/ui/Message';
import type { Reading } from '@/ui/useLoad';
import { CommentBox } from '../CommentBox';
import { CommentBubble } from '../CommentBubble';
import { CommentsPage } from '../CommentsPage';
import type { CommentDraftProps } from '../useCommentDraft';

/** The comments of a lesson. Parents can only read them. */
export interface LessonTalk {
  reading: Reading;
  /** Oldest first. */
  comments: readonly Listed<LessonComment>[];
  /** The person who is reading. Their own comments look different. */
  userId?: Maybe<string>;
  parentAccount?: boolean;
  /** How new comments are sent. */
  writing: CommentDraftProps;
}

interface Props extends LessonTalk {
  goBack: () => unknown;
  btnText?: string;
  /** The content of the lesson. */
  children?: ReactNode;
}

export const LessonPage = ({ goBack, btnText, children = <Message />, ...talk }: Props) => (
  <CommentsPage
    goBack={goBack}
    btnText={btnText}
    reading={talk.reading}
    comments={talk.comments}
    latest={talk.comments.at(-1)?.created_at}
    renderComment={({ studentData, created_at, comment, notSentYet }) => (
      <CommentBubble
        studentData={studentData}
        comment={comment}
        createdAt={created_at}
        uid={talk.userId}
        notSentYet={notSentYet}
      />
    )}
    box={talk.parentAccount ? undefined : <CommentBox {...talk.writing} />}
  >
    {children}
  </CommentsPage>
);
