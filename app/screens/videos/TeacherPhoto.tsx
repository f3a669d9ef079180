/*
 * Gives the video pages one way to show a teacher. A missing teacher or photo address gives a
 * faded avatar of the same size, and a missing first or last name leaves no stray space.
 */
import type { Maybe, SchoolTeacher } from '@/foundation/records';
import { AvatarIcon } from '@/ui/AvatarIcon';
import { ThumbnailImage } from '@/ui/ThumbnailImage';

export const TeacherPhoto = ({ teacher, size }: { teacher: Maybe<SchoolTeacher>; size: number }) =>
  teacher?.downloadUrl ? (
    <ThumbnailImage source={{ uri: teacher.downloadUrl }} size="720" width={size} height={size} round />
  ) : (
    <AvatarIcon width={size} height={size} opacity={0.5} />
  );

/** First and last name, as far as they are known. */
export const teacherName = ({ firstName, lastName }: SchoolTeacher) => [firstName, lastName].filter(Boolean).join(' ');
