import { orderByDesc } from '../app/foundation/commonUtils/lists';
import { registeredRef } from '../app/foundation/refs/registeredRef';
import type { Fields } from '../app/platform/cloud/types';
import type { DocumentStore } from './documents';
import type { Changes } from './put';

interface Counted {
  readonly path: RegExp;
  /** For each collection below: the field that counts its documents. */
  readonly figures: Readonly<Record<string, string>>;
  /** Other fields that are copied too. */
  readonly shared: readonly string[];
  copyOf(path: readonly string[], fields: Fields): string;
}

const counted: readonly Counted[] = [
  {
    path: /^academic_year\/[^/]+\/schedules\/[^/]+$/,
    figures: {
      materials: 'total_lessons',
      discussion: 'totalDiscussion',
      classwork: 'total_classwork',
      attendance: 'total_check_attendance',
      link_zoom: 'total_conference',
      audit_trail: 'total_open_class',
    },
    // The app itself counts a lecturer's lessons.
    shared: ['totalLesson'],
    copyOf: ([, , , key], { batchKey }) => `institute_training_level_batch/${batchKey}/schedules/${key}`,
  },
  {
    path: /^academic_year\/[^/]+\/schedules\/[^/]+\/materials\/[^/]+$/,
    figures: { audit_trail: 'total_view', comments: 'total_comment', liked: 'total_liked' },
    shared: [],
    copyOf: ([, term, , , , key]) => `academic_year/${term}/lessons/${key}`,
  },
];
const ruleOf = (path: string) => counted.find((rule) => rule.path.test(path));

/** The field that counts a document and those beside it, and the class or lesson that has it. */
export function counterOf(path: string) {
  const [place = '', collection = ''] = path.split(/\/([^/]+)\/[^/]+$/);
  const name = ruleOf(place)?.figures[collection];
  return name ? { place, name } : null;
}

/** Where a class or lesson is listed again, and the fields that it shares with this copy. */
export function copyOf(path: string, fields: Fields) {
  const rule = ruleOf(path);
  return rule
    ? { place: rule.copyOf(path.split('/'), fields), names: [...Object.values(rule.figures), ...rule.shared] }
    : null;
}

/**
 * The app only reads the counters of classes and lessons, so the school's back end has to keep them, also in the copies
 * of a class or lesson. A counter that is written in the same step stays as it was written.
 */
export function countAnew(changed: Changes<Fields>, before: DocumentStore): Changes<Fields> {
  const anew: Record<string, Fields> = {};
  const now = (path: string) => anew[path] ?? (path in changed ? changed[path] : before.get(path)) ?? null;
  const write = (path: string, name: string, figure: (old: unknown) => unknown) => {
    const fields = now(path);
    const isWritten = path in changed && changed[path]?.[name] !== before.get(path)?.[name];
    if (fields && !isWritten) anew[path] = { ...fields, [name]: figure(fields[name]) };
  };

  for (const [path, fields] of Object.entries(changed)) {
    const step = Number(!!fields) - Number(!!before.get(path));
    const counter = step ? counterOf(path) : null;
    if (counter) write(counter.place, counter.name, (old) => Number(old ?? 0) + step);
  }
  for (const path of new Set([...Object.keys(changed), ...Object.keys(anew)])) {
    const fields = now(path);
    const copy = fields && copyOf(path, fields);
    if (!copy) continue;
    for (const name of copy.names) {
      if (fields[name] !== before.get(path)?.[name]) write(copy.place, name, () => fields[name]);
    }
  }
  return anew;
}

const MOVEMENT = /^stores\/[^/]+\/student_attendance_movement\/([^/]+)$/;

/** Copies a confirmed attendance below the student, where reports read it. */
export const copyMovements = (changed: Changes<Fields>): Changes<Fields> =>
  Object.fromEntries(
    Object.entries(changed).flatMap(([path, fields]) => {
      const key = MOVEMENT.exec(path)?.[1];
      return key && fields?.studentKey
        ? [[`students/${String(fields.studentKey)}/student_attendance_movement/${key}`, fields]]
        : [];
    }),
  );

const REGISTRATION = /^testing\/[^/]+$/;

/** Keeps the only thing that guests may know of registrations for placement tests: when a person made the last one. */
export function followRegistrations(changed: Changes<Fields>, before: DocumentStore): Changes<Fields> {
  const edited = Object.entries(changed).filter(([path]) => REGISTRATION.test(path));
  const others = [...before.in('testing')].filter(({ id }) => !(`testing/${id}` in changed));
  const now = [...others.map(({ fields }) => fields), ...edited.flatMap(([, fields]) => (fields ? [fields] : []))];
  const newestFirst = orderByDesc(now, 'create_date');
  const codes = new Set(edited.flatMap(([path, fields]) => [before.get(path)?.unique_code, fields?.unique_code]));
  return Object.fromEntries(
    [...codes].filter(Boolean).map((code) => {
      const last = newestFirst.find(({ unique_code }) => unique_code === code);
      return [registeredRef(String(code)).$ref, last ? { create_date: last.create_date } : null];
    }),
  );
}
