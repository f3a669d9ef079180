import { fileSize } from '@/foundation/commonUtils';
import type { CourseLesson, Maybe } from '@/foundation/records';

/** What a press opens: a lesson's own file, or one that is attached to it. */
export type LessonFile = Partial<
  Pick<CourseLesson, 'key' | 'downloadUrl' | 'fileName' | 'fileDetail' | 'lessonType' | 'downloadAudioUrl'>
>;

export const nameOf = ({ fileName, fileDetail }: LessonFile) => fileName ?? fileDetail?.name ?? '';

/** Its name on this device. Files of different lessons are often called the same. */
export const keptAs = (file: LessonFile) => `${file.key ?? ''}${nameOf(file)}`;

export interface ShownFile {
  readonly file: LessonFile;
  /** "video", "image" or "audio"; all others are documents. */
  readonly type?: string;
  readonly name: Maybe<string>;
  readonly note: Maybe<string>;
}

/** The attached files of a lesson, or else its own one. */
export function filesOf(lesson: CourseLesson): readonly ShownFile[] {
  if (lesson.files?.length) {
    return lesson.files.map(({ key, type, name, downloadUrl, fileSize: bytes }) => ({
      file: { key, downloadUrl, fileName: name },
      type,
      name,
      note: fileSize(bytes),
    }));
  }
  const { fileDetail } = lesson;
  if (!fileDetail) return [];
  const { type, name, fileType, fileSize: bytes } = fileDetail;
  return [{ file: lesson, type, name, note: type === 'image' ? fileSize(bytes) : fileType }];
}

/** The sound that belongs to a lesson, as a file of its own. */
export const soundOf = ({ key, audioFileName, downloadAudioUrl }: CourseLesson): LessonFile => ({
  key,
  fileName: audioFileName,
  downloadUrl: downloadAudioUrl,
});
