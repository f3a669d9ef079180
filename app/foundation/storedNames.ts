import { pageKeyMS, removeSpecialStr } from './commonUtils';
import { createId } from './refs/cloudRefs';
import { schoolTime } from './schoolTime';

// The paths of stored files. Other programs of the school know these names.

/** Names come from other apps and may contain a path, which would store the file elsewhere. */
export const lastSegment = (name: string) => name.replace(/^.*[/\\]/s, '');

/** Like `photo/202601311430001230face.jpg`. */
const timed = (folder: string, name: string) => `${folder}/${pageKeyMS()}${lastSegment(name)}`;

export const photoPath = (name: string) => timed('photo', name);
export const postFilePath = (type: string, name: string) => timed(`discussion/${type}s`, name);
export const chatFilePath = (type: string, name: string) =>
  timed(type === 'image' ? 'chat/images' : 'chat/files', name);

export const leaveFilePath = (isPhoto: boolean, name: string) =>
  timed(isPhoto ? 'permission_attachment_photos' : 'permission_attachments', name);

/** Like `assignment/files/aB3xY1767225600000-MyEssay.docx`. */
export function workFilePath(name: string): string {
  const [, base, extension] = /^(.*?)(?:\.([^.]*))?$/s.exec(lastSegment(name)) ?? [];
  const start = `${createId().slice(0, 5)}${schoolTime().getTime()}`;
  return `assignment/files/${start}-${removeSpecialStr(base) || 'filename'}.${extension || 'unknown'}`;
}
