import { fileSize, filled } from '@/foundation/commonUtils';
import type { CourseLesson, Maybe } from '@/foundation/records';

/** A file to open: that of the lesson itself, or one that is attached to it. */
export type LessonFile = Partial<
  Pick<CourseLesson, 'key' | 'downloadUrl' | 'fileName' | 'fileDetail' | 'lessonType' | 'downloadAudioUrl'>
>;

export const nameOf = ({ fileName, fileDetail }: LessonFile) => fileName ?? fileDetail?.name ?? '';

/** The name for storing it on this device. Files of different lessons often have the same name. */
export const keptAs = (file: LessonFile) => `${file.key ?? ''}${nameOf(file)}`;

export interface ShownFile {
  readonly file: LessonFile;
  /** "video", "image" or "audio". Everything else is a document. */
  readonly type?: string;
  readonly name: Maybe<string>;
  readonly note: Maybe<string>;
}

/** The files that are attached to a lesson. If there are none, its own file. */
export function filesOf(lesson: CourseLesson): readonly ShownFile[] {
  const files = filled(lesson.files);
  if (files.length) {
    return files.map(({ key, type, name, downloadUrl, fileSize: bytes }) => ({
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

/** The recording of a lesson, as a file. */
export const soundOf = ({ key, audioFileName, downloadAudioUrl }: CourseLesson): LessonFile => ({
  key,
  fileName: audioFileName,
  downloadUrl: downloadAudioUrl,
});
