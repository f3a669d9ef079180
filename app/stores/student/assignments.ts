import { isEquivalent } from '@/foundation/appHelpers';
import { removeSpecialStr } from '@/foundation/commonUtils';
import { removeAttachment } from '@/services/fileCache';
import { logFailure } from '@/foundation/log';
import type {
  AttachedFile,
  ClassworkAssignment,
  SendResult,
  StudentClasswork,
  Submission,
  WorkDraft,
  WorkFile,
} from '@/foundation/records';
import { classStudentsRef, studentClassworkRef } from '@/foundation/refs/classRefs';
import { createId } from '@/foundation/refs/cloudRefs';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import type { PickedFile } from '@/platform/pickers';
import { loading, once, same } from '../actions';
import { readDocument, readFirst } from '../reads';
import { NOTHING_NEW, uploadEach, type Uploads } from '../uploads';
import { tryToWrite } from '../tryToWrite';
import { ownGroupRef } from './classwork';
import type { StudentStore } from './StudentStore';
import { copiesOf, submissionOf } from './submissions';

type Stored = Partial<StudentClasswork>;

interface HandInResult extends SendResult {
  /** The files themselves, as two may have the same name. */
  readonly failed?: readonly WorkFile[];
}

const isPicked = (file: WorkFile): file is PickedFile => 'uri' in file;

/** In the place of a submission that could not be read. There may be one all the same. */
const UNREAD: Stored = {};

/** By these a submission counts as changed. */
const compared = [
  'key',
  'studentKey',
  'attachFile',
  'classKey',
  'note',
  'status',
  'point',
  'lessonType',
] as const satisfies readonly (keyof Submission)[];

/** Like `aB3xY1767225600000-MyEssay.docx`: files of one name never meet. */
function storedName(name: string): string {
  const dot = name.lastIndexOf('.');
  const base = removeSpecialStr(dot < 0 ? name : name.slice(0, dot)) || 'filename';
  const extension = (dot >= 0 && name.slice(dot + 1)) || 'unknown';
  return `${createId().slice(0, 5)}${Date.now()}-${base}.${extension}`;
}

async function uploadPicked({ uri, name, type, size }: PickedFile): Promise<AttachedFile> {
  const filename = storedName(name);
  const downloadUrl = await cloud.files.upload(`assignment/files/${filename}`, { uri, type });
  const kind = type.replace(/\/[^/]*$/, '');
  return { filename, downloadUrl, fileSize: size ?? 0, fileType: type, type: kind, name, key: createId() };
}

const readStored = async ({ uid, selectedClass }: StudentStore, work: ClassworkAssignment): Promise<Stored> =>
  (await readDocument(documentIn(studentClassworkRef(uid, selectedClass.key), work.key))) ?? {};

/** Whoever a submission counts for: the student, and in group work the others of the group. */
async function studentsOf(store: StudentStore, { isGroup }: ClassworkAssignment, uid: string): Promise<Set<string>> {
  const group = isGroup ? (store.studentGroupWork ?? (await readFirst(ownGroupRef(store)))?.fields) : null;
  const members = group?.studentsRef?.flatMap((member) => member.student?.key ?? member.key ?? []) ?? [];
  return new Set(members).add(uid);
}

async function submit(
  store: StudentStore,
  work: ClassworkAssignment,
  chosen: readonly WorkFile[],
  typedNote: string,
): Promise<HandInResult> {
  const { uid, selectedClass, studentAssignment } = store;
  const { key: classKey, term } = selectedClass;
  const isSameAccount = same(() => store.uid);
  if (!uid || !classKey || !term) return { sent: false, failedFiles: [] };

  const wasUnread = studentAssignment === UNREAD;
  const [stored, students, row] = await Promise.all([
    wasUnread ? readStored(store, work) : studentAssignment,
    studentsOf(store, work, uid),
    readFirst({ ...classStudentsRef(term.key, classKey), where: [['student.key', '==', uid]] }),
  ]);

  // Nobody could take out what they did not see.
  const unseen = wasUnread
    ? (stored.attachFile ?? []).filter(({ name }) => !chosen.some((file) => file.name === name))
    : [];
  const note = typedNote || (wasUnread && stored.note) || '';

  const { uploaded, failed } = await store.uploadAssignment([...unseen, ...chosen]);
  const failedFiles = failed.map(({ name }) => name ?? '');
  if (!isSameAccount() || (failed.length && !uploaded.length)) return { sent: false, failedFiles };

  const submission = submissionOf({ work, uid, termKey: term.key, classKey, files: uploaded, note });
  if (isEquivalent<Partial<Submission>>(submission, stored, compared)) return { ...NOTHING_NEW, failedFiles };
  const sent = await tryToWrite('submission', ...copiesOf(submission, work, students, row?.id));
  if (sent) {
    for (const file of chosen) if (isPicked(file) && !failed.includes(file)) void removeAttachment(file.uri);
  }
  return { sent, failedFiles, failed };
}

export const NO_CHANGES: WorkDraft = { picked: [], removed: [] };

export const assignments = {
  /** Remembers what the student changes of a work, until it is handed in. */
  changeWork(this: StudentStore, workKey: string, changes: (now: WorkDraft) => Partial<WorkDraft>) {
    const now = this.workDrafts[workKey] ?? NO_CHANGES;
    this.workDrafts = { ...this.workDrafts, [workKey]: { ...now, ...changes(now) } };
  },

  /** Uploads what was picked, and hands on what is stored already. */
  async uploadAssignment(
    this: StudentStore,
    files: readonly WorkFile[],
    done?: (files: readonly AttachedFile[]) => void,
  ): Promise<Uploads<WorkFile, AttachedFile>> {
    const uploads = await uploadEach(files, async (file) => (isPicked(file) ? uploadPicked(file) : file));
    done?.(uploads.uploaded);
    return uploads;
  },

  /** `done` is only told of a success. */
  async submitAssignment(
    this: StudentStore,
    work: ClassworkAssignment,
    files: readonly WorkFile[],
    note: string,
    done?: (isDone: true) => void,
  ): Promise<HandInResult> {
    const result = await once(this, 'progressSubmitAssignment', () =>
      submit(this, work, files, note).catch((error): SendResult => {
        logFailure('submission', error);
        return { sent: false, failedFiles: files.filter(isPicked).map(({ name }) => name) };
      }),
    );
    if (result?.sent) done?.(true);
    return result ?? NOTHING_NEW;
  },

  fetchSubmittedAssignment(this: StudentStore, work: ClassworkAssignment, done?: (submission: Stored) => void) {
    this.studentAssignment = UNREAD;
    return loading(this, 'loadingAssignment', async (isCurrent) => {
      const stored = await readStored(this, work).catch((error) => {
        logFailure('submission', error);
        return UNREAD;
      });
      if (!isCurrent()) return;
      this.studentAssignment = stored;
      done?.(stored);
    });
  },
};
