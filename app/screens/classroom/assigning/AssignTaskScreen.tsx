/*
 * Holds the draft of one task for the selected class and posts it through the lecturer store. The
 * route parameter type decides which store method is called and what must be filled in first.
 * Chapter, item and due day are chosen on other pages, whose handlers write the choice back into
 * the draft. The store answers through end, which closes the page only on success, so a failed
 * draft can be posted again.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import type { CourseClasswork, CourseItem, CourseLesson, LessonChapter } from '@/foundation/records';
import type { Routes, TaskKind } from '@/foundation/routes';
import { alert } from '@/platform/alerts';
import { useLecturerStore } from '@/stores/lecturer';
import { useAppNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';
import { useForm } from '@/ui/useForm';
import { AssignTaskView } from './AssignTaskView';
import { hasQuestions, pointOf, type Task } from './task';

const FAILURES: Record<TaskKind, string> = {
  lessons: 'Failed to assign lesson.',
  group_classwork: 'Failed to assign classwork.',
  materials: 'Failed to assign material.',
  zoom: 'Failed to assign zoom.',
};

const empty: Task = { item: null, chapter: null, point: '', dueDay: null, isIncluded: true, note: '', link: '' };

/** Lets a lecturer assign a lesson, a work or a material to the class. */
export default observer(function AssignTaskScreen() {
  const lecturer = useLecturerStore();
  const navigation = useAppNavigation();
  const { type } = useRoute<RouteProp<Routes, 'ASSIGN_TASK'>>().params;
  // The name holds the type and the class key, so each pair has a form name of its own.
  const { values: task, change } = useForm(empty, `ASSIGN_TASK ${type} ${lecturer.selectedClass.key}`);
  useEffect(() => lecturer.openAssignForm(), [lecturer]);

  function end(isAssigned: boolean) {
    if (isAssigned) navigation.goBack();
    else alert('Classroom', FAILURES[type]);
  }

  // The order of the checks matters. A zoom task with a link needs no item; with a blank link it
  // falls through to the refusal, as its form offers none to choose.
  function post() {
    const { item, isIncluded, note, link, dueDay } = task;
    const point = Number(task.point);
    if (type === 'zoom' && link.trim()) return lecturer.onAssigzoom(note, link, end);
    if (!item) return refuse('Classroom', 'Please enter required informations.');
    // The item comes from a list that only holds this kind.
    if (type === 'group_classwork') {
      return lecturer.onAssignClasswork(item as CourseClasswork, point, dueDay, end);
    }
    if (type === 'materials') return lecturer.onAssignMaterial(item as CourseLesson, note, end);
    // Number('') is 0 and text that is no number gives NaN, so !point catches both.
    if (isIncluded && !point && hasQuestions(item)) return refuse('Classroom', 'Please set point for questions.');
    // A lesson without its exercise is worth 0, whatever the draft holds.
    const worth = isIncluded ? point : 0;
    return lecturer.onAssignLesson(!isIncluded, false, item as CourseLesson, worth, note, dueDay, end);
  }

  return (
    <AssignTaskView
      type={type}
      className={lecturer.selectedClass.batch?.name}
      task={task}
      posting={lecturer.loadingAssignLesson}
      onChange={change}
      onChapter={() =>
        navigation.navigate('SELECT_LESSON', {
          type: 'chapter',
          // The item is dropped because it was picked under the former chapter.
          selectedChapterHandler: (chapter: LessonChapter) => change({ chapter, item: null }),
        })
      }
      onItem={() =>
        navigation.navigate('SELECT_LESSON', {
          type,
          selectedChapter: task.chapter,
          // The only source of the score for group classwork, whose score can't be typed.
          selectLessonHandler: (item: CourseItem) => change({ item, point: pointOf(item) }),
        })
      }
      onDueDay={() =>
        navigation.navigate('SELECT_DUE_DATE', {
          dueDay: task.dueDay,
          selectDateHandler: (dueDay: Date) => change({ dueDay }),
        })
      }
      onPost={post}
      goBack={navigation.goBack}
    />
  );
});
