import type { DiscussionComment, LessonComment, PickedAttachment } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import type { DocumentRef } from '@/platform/cloud';
import type { Kind } from '../outbox/kind';
import { withOwnName } from './ownName';

interface Written<Comment> {
  readonly comment: Comment;
  readonly ref: DocumentRef<Comment>;
}

/** `signed` gives the comment the author's present name. */
const commentKind = <Comment extends object>(
  signed: (comment: Comment) => Promise<Comment>,
): Kind<Written<Comment>, PickedAttachment> => ({
  name: 'comment',
  refusal: () => [strings('yourCommentFailedToPost')],
  proof: ({ what }) => what.ref,
  writes: async ({ what: { comment, ref } }) => [{ set: ref, fields: await signed(comment) }],
});

export const comment = commentKind<DiscussionComment>(async (written) => ({
  ...written,
  created_by: written.created_by && (await withOwnName(written.created_by)),
}));
export const lessonComment = commentKind<LessonComment>(async (written) => ({
  ...written,
  studentData: written.studentData && (await withOwnName(written.studentData)),
}));
