import type { Fields } from '../app/platform/cloud/types';
import type { Documents, DocumentStore } from './documents';

/** Which fields of a document count the documents below it, by the name of their collection. */
const ofClass: Readonly<Record<string, readonly string[]>> = {
  materials: ['totalLesson', 'total_lessons'],
  discussion: ['totalDiscussion'],
  classwork: ['total_classwork'],
  attendance: ['total_check_attendance'],
  link_zoom: ['total_conference'],
  audit_trail: ['total_open_class'],
};
const ofMaterial: Readonly<Record<string, readonly string[]>> = {
  audit_trail: ['total_view'],
  comments: ['total_comment'],
  liked: ['total_liked'],
};

const CLASS = /^academic_year\/[^/]+\/schedules\/([^/]+)$/;
const MATERIAL = /^academic_year\/[^/]+\/schedules\/[^/]+\/materials\/[^/]+$/;

/**
 * The school's office counts what stands below classes and lessons, since the app only reads these figures. A figure
 * that the app counted itself in the same step stays as it is.
 */
export function countAnew(changed: Documents, before: DocumentStore): Documents {
  const counted: Record<string, Fields> = {};
  const now = (path: string) => counted[path] ?? (path in changed ? changed[path] : before.get(path)) ?? null;
  const add = (path: string, names: readonly string[], step: number) => {
    const fields = now(path);
    const own = changed[path];
    if (!fields) return;
    const free = names.filter((name) => !own || own[name] === before.get(path)?.[name]);
    counted[path] = { ...fields, ...Object.fromEntries(free.map((name) => [name, Number(fields[name] ?? 0) + step])) };
  };

  for (const [path, fields] of Object.entries(changed)) {
    const step = Number(!!fields) - Number(!!before.get(path));
    const [, parent = '', collection = ''] = /^(.*)\/([^/]+)\/[^/]+$/.exec(path) ?? [];
    const classKey = CLASS.exec(parent)?.[1];
    const names = classKey ? ofClass[collection] : MATERIAL.test(parent) ? ofMaterial[collection] : undefined;
    if (!step || !names) continue;
    add(parent, names, step);
    // Batches list the same class.
    const batch = classKey && now(parent)?.batchKey;
    if (batch) add(`institute_training_level_batch/${batch}/schedules/${classKey}`, names, step);
  }
  return counted;
}
