import type { ReactNode } from 'react';
import type { LessonComment, Listed, Maybe } from '@/foundation/records';
import { Message } from '@/ui/Message';
import type { Reading } from '@/ui/useLoad';
import { CommentBox } from '../CommentBox';
import { CommentBubble } from '../CommentBubble';
import { CommentsPage } from '../CommentsPage';
import type { CommentDraftProps } from '../useCommentDraft';

/** What people say about a lesson. Parents only read it. */
export interface LessonTalk {
  reading: Reading;
  /** Oldest first. */
  comments: readonly Listed<LessonComment>[];
  /** Whoever reads: their own comments stand out. */
  userId?: Maybe<string>;
  parentAccount?: boolean;
  /** What becomes of the comments that are written here. */
  writing: CommentDraftProps;
}

interface Props extends LessonTalk {
  goBack: () => unknown;
  btnText?: string;
  /** The lesson itself, when there is one. */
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
