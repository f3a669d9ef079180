import { pageKey, schoolDayKey, toDateKey } from '@/foundation/commonUtils';
import { readInPhnomPenh } from '@/foundation/dates';
import { logFailure, quietly } from '@/foundation/log';
import type { ClassMaterial, CourseClasswork, CourseLesson, Maybe } from '@/foundation/records';
import { classworkRef } from '@/foundation/refs/classRefs';
import { createId, employeesRef, scheduleRef, termRef } from '@/foundation/refs/cloudRefs';
import { schoolTime } from '@/foundation/schoolTime';
import { statusObj } from '@/foundation/tables/commonTables';
import { LESSON_TYPE, MATERIAL_TYPE } from '@/foundation/tables/lessonTables';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, type DocumentRef, type Write } from '@/platform/cloud';
import { collectionIn, documentIn, increment, SERVER_TIME } from '@/platform/cloud/values';
import { once } from '../base/actions';
import { materialsOf } from '../openClass/classLessons';
import type { LecturerStore } from './LecturerStore';
import { courseOf } from './lessons';

type Done = (isAssigned: boolean) => void;

/** The document of the class, which counts its lessons and works. */
const classOf = ({ selectedClass }: LecturerStore) => scheduleRef(selectedClass.term?.key, selectedClass.key);
const inTerm = ({ selectedClass }: LecturerStore, collection: string) =>
  collectionIn(documentIn(termRef(), selectedClass.term?.key), collection);

/** The fields that everything assigned to a class has. */
function given(store: LecturerStore, key: string) {
  const { uid, selectedClass } = store;
  const now = schoolTime();
  const by = documentIn(employeesRef(), uid);
  return {
    key,
    page_key: pageKey(now),
    created_at: now,
    created_byRef: by,
    created_by: uid,
    updated_at: now,
    updated_byRef: by,
    updated_by: uid,
    isDelete: false,
    status: statusObj.active,
    keyword: null,
    classKey: selectedClass.key,
    classRef: classOf(store),
    termKey: selectedClass.term?.key,
    termRef: documentIn(termRef(), selectedClass.term?.key),
  };
}

/** On the picked day at school, also if the lecturer is abroad. It is due at once if no day was picked. */
const dueOn = (day: Maybe<Date>) => {
  const expire_date = day ? readInPhnomPenh(String(toDateKey(day))) : schoolTime();
  return { expire_date, expire_date_key: schoolDayKey(expire_date) };
};
const NEVER_DUE = { expire_date: null, expire_date_key: null };

/** A lesson or work in the course of the class. */
const itemRef = ({ selectedClass }: LecturerStore, collection: string, key: string) =>
  selectedClass.contentKey ? documentIn(collectionIn(courseOf(selectedClass), collection), key) : null;

/** Gets a key that is the same for all tries, and what an earlier try has stored, if it has arrived. */
type WritesOf<Stored = unknown> = (key: string, stored: Stored | null) => Promise<readonly Write[]> | readonly Write[];

/** Whether the class counts it as a lesson. */
const isCounted = (lesson: Maybe<CourseLesson>) => lesson?.materialType?.key === MATERIAL_TYPE.LESSON.key;

/**
 * Assigns something to the class, but only once, even when the answer to an earlier try was lost: then that is replaced,
 * since the lecturer may have corrected it. `writesOf` returns an empty list when the class already has it.
 */
async function assign<Stored>(
  store: LecturerStore,
  what: 'classwork' | 'lesson' | 'link' | 'material',
  item: string,
  placeOf: (key: string) => DocumentRef<Stored>,
  writesOf: WritesOf<Stored>,
  done?: Done,
): Promise<void> {
  const isAssigned = await once(store, 'loadingAssignLesson', async (isCurrent) => {
    const { assignForm: form, unconfirmed } = store;
    const place = `${store.selectedClass.key} ${what}`;
    const isFormer = unconfirmed?.place === place && (unconfirmed.form === form || unconfirmed.item === item);
    const key = isFormer ? unconfirmed.key : createId();
    try {
      const stored = isFormer ? (await cloud.get(placeOf(key), 'server')).fields : null;
      const writes = await writesOf(key, stored);
      // By now another person may be signed in.
      if (!isCurrent()) return undefined;
      // Only classwork can't be assigned twice.
      if (!writes.length) {
        // On Android the page's own alert might take the place of this one, so the page hears of it afterwards.
        const buttons = [{ text: strings('ok'), onPress: () => done?.(false) }];
        alert('Classwork already assigned. Try again!', '', buttons);
        return undefined;
      }
      store.unconfirmed = { form, place, item, key };
      await cloud.send(...writes);
      if (!isCurrent()) return undefined;
      store.unconfirmed = null;
      return true;
    } catch (error) {
      logFailure('assign', error);
      return isCurrent() ? false : undefined;
    }
  });
  if (isAssigned !== undefined) done?.(isAssigned);
}

/** Shows what was assigned on the page of the class. Otherwise the lecturer might assign it again. */
const showing =
  (store: LecturerStore, done?: Done): Done =>
  (isAssigned) => {
    if (isAssigned) quietly('lessons', store.fetchAssignedLesson());
    done?.(isAssigned);
  };

export const assigning = {
  /** Called when the lecturer opens a form to assign something. */
  openAssignForm(this: LecturerStore) {
    this.assignForm++;
  },

  /**
   * `dueDay` is null when none was picked. `withoutTermCopy` leaves out the copy below the term, and the class does not
   * count the lesson.
   */
  async onAssignLesson(
    this: LecturerStore,
    exclude: boolean,
    withoutTermCopy: boolean,
    lesson: CourseLesson,
    point: number,
    note: string,
    dueDay: Maybe<Date>,
    done?: Done,
  ): Promise<void> {
    const ofClass = materialsOf(this);
    const write: WritesOf<ClassMaterial> = (key, stored) => {
      const material = {
        ...given(this, key),
        point: exclude ? 0 : point || 0,
        note: note || null,
        ...(exclude ? NEVER_DUE : dueOn(dueDay)),
        lesson: exclude || point === 0 ? { ...lesson, questions: [] } : lesson,
        lessonKey: lesson.key,
        exclude,
        lessonRef: itemRef(this, 'lessons', lesson.key),
        batchKey: this.selectedClass.batchKey,
      };
      const added = withoutTermCopy ? 0 : Number(isCounted(lesson)) - Number(isCounted(stored?.lesson));
      return [
        ...(withoutTermCopy ? [] : [{ set: documentIn(inTerm(this, 'lessons'), key), fields: material }]),
        ...(added ? [{ update: classOf(this), fields: { totalLesson: increment(added) } }] : []),
        { set: documentIn(ofClass, key), fields: material, merge: stored?.lessonKey === lesson.key },
      ];
    };
    await assign(this, 'lesson', lesson.key, (key) => documentIn(ofClass, key), write, showing(this, done));
  },

  onAssignMaterial(this: LecturerStore, material: CourseLesson, note: string, done?: Done): Promise<void> {
    const ofClass = materialsOf(this);
    const write: WritesOf<ClassMaterial> = (key, stored) => [
      {
        set: documentIn(ofClass, key),
        fields: {
          ...given(this, key),
          note,
          lesson: { ...material, lessonType: LESSON_TYPE.material },
          lessonKey: material.key,
          lessonRef: itemRef(this, 'lessons', material.key),
        },
        // Students may have liked it already.
        merge: stored?.lessonKey === material.key,
      },
      ...(stored ? [] : [{ update: classOf(this), fields: { totalLesson: increment(1) } }]),
    ];
    return assign(this, 'material', material.key, (key) => documentIn(ofClass, key), write, showing(this, done));
  },

  /** A class can have each work only once. */
  onAssignClasswork(
    this: LecturerStore,
    item: CourseClasswork,
    point: number,
    dueDay: Maybe<Date>,
    done?: Done,
  ): Promise<void> {
    const { term, key: classKey, batchKey } = this.selectedClass;
    const ofClass = classworkRef(term?.key, classKey);
    const write: WritesOf = async (key) => {
      // The device may not know that another one has assigned it.
      const same = await cloud.find({ ...ofClass, where: [['classworkKey', '==', item.key]], limit: 2 }, 'server');
      if (same.documents.some(({ id }) => id !== key)) return [];
      const work = {
        ...given(this, key),
        point: point || 0,
        note: item.instruction || null,
        ...(point > 0 ? dueOn(dueDay) : NEVER_DUE),
        classworkData: { ...item, lessonType: item.type },
        classworkKey: item.key,
        classworkRef: itemRef(this, 'group_classwork', item.key),
        isGroup: false,
        remark: null,
        assignmentKey: item.key,
        batchKey,
      };
      return [
        { set: documentIn(ofClass, key), fields: work },
        { set: documentIn(inTerm(this, 'student_classwork'), key), fields: work },
      ];
    };
    return assign(this, 'classwork', item.key, (key) => documentIn(ofClass, key), write, done);
  },

  /** Announces a meeting by its address. */
  onAssigzoom(this: LecturerStore, message: string, link: string, done?: Done): Promise<void> {
    const { term, key: classKey = '' } = this.selectedClass;
    const links = collectionIn(classOf(this), 'link_zoom');
    const write: WritesOf = (key) => {
      const now = schoolTime();
      const fields = {
        id: classKey,
        created_by: this.account.key,
        date_key: schoolDayKey(now),
        scheduleKey: classKey,
        created_at: SERVER_TIME,
        message,
        page_key: pageKey(now),
        scheduleRef: classOf(this),
        key,
        name: link,
        termKey: term?.key ?? '',
      };
      return [{ set: documentIn(links, key), fields }];
    };
    return assign(this, 'link', `${link} ${message}`, (key) => documentIn(links, key), write, done);
  },
};
