import type { DiscussionComment, LessonComment, PickedAttachment } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import type { DocumentRef } from '@/platform/cloud';
import type { Kind } from '../outbox/kind';

interface Written<Comment> {
  readonly comment: Comment;
  readonly ref: DocumentRef<Comment>;
}

const commentKind = <Comment extends object>(): Kind<Written<Comment>, PickedAttachment> => ({
  name: 'comment',
  refusal: () => [strings('yourCommentFailedToPost')],
  proof: ({ what }) => what.ref,
  writes: async ({ what: { comment, ref } }) => [{ set: ref, fields: comment }],
});

export const comment = commentKind<DiscussionComment>();
export const lessonComment = commentKind<LessonComment>();
