import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { quietly } from '@/foundation/log';
import { employeesRef } from '@/foundation/refs/cloudRefs';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { documentIn } from '@/platform/cloud/values';
import { updateOnUser } from '@/services/presence';
import { whenLineIsFree } from '@/services/turns';
import { useStores } from '@/stores';
import { useLecturerStore } from '@/stores/lecturer';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ClassLessonsView } from '@/views/lessons/ClassLessonsView';
import { useMeetingToday } from '@/views/lessons/useClassNow';
import { useDocument } from '@/views/useDocument';
import { useJoinMeeting } from './useJoinMeeting';

/** The first tab of a lecturer's class. */
export default observer(function LecturerClassScreen() {
  const { auth, student } = useStores();
  const lecturer = useLecturerStore();
  const navigation = useAppNavigation();
  const [opened] = useState(lecturer.selectedClass);
  const reading = useLoad('lessons', lecturer.fetchAssignedLesson, lecturer.fetchRefreshLesson);
  const instructor = useDocument(documentIn(employeesRef(), opened.instructor?.key));
  const meeting = useMeetingToday(opened);
  const { join, isJoining } = useJoinMeeting();

  useEffect(() => {
    lecturer.fetchSelectedLesson();
    updateOnUser(lecturer.uid);
    // After the lessons: in a large class their list is long.
    const release = whenLineIsFree(() => quietly('students', lecturer.fetchStudentsInSchedule()));
    void lecturer.getAvailableAttendance();
    // The first tab only closes when the class is left.
    return () => {
      release();
      lecturer.ofClass.releaseAll();
    };
  }, [lecturer]);

  async function openAttendance() {
    const isKnown = lecturer.peopleStudents.length > 0 || (await lecturer.fetchStudentsInSchedule().catch(() => false));
    if (isKnown) navigation.navigate('ATTENDANCE', { students: lecturer.peopleStudents });
    else alert(strings('wentWrong'));
  }

  return (
    <ClassLessonsView
      selectedClass={lecturer.selectedClass}
      lessons={lecturer.assignedLessons}
      reading={reading}
      uid={lecturer.uid}
      loginType="INSTRUCTOR"
      instructor={instructor}
      zoom={meeting}
      language={auth.language}
      loadingStartMeeting={isJoining}
      lecturer={{
        onCheckAttendance: lecturer.loadingGetStudent ? undefined : openAttendance,
        onCreateLesson: () => navigation.navigate('ASSIGN_TASK', { type: 'lessons' }),
        onCreateClasswork: () => navigation.navigate('ASSIGN_TASK', { type: 'group_classwork' }),
        onCreateZoom: () => navigation.navigate('CONFERENCE'),
        onCreateMaterial: () => navigation.navigate('ASSIGN_TASK', { type: 'materials' }),
      }}
      onFetchMore={lecturer.fetchMoreLesson}
      onViewLesson={(lesson) => lecturer.fetchSelectedTopic(lesson, navigation)}
      onLike={({ termKey = '', classKey = '', key }, isLiked) =>
        student.likeUnLikeLesson(termKey, classKey, key, isLiked ? student.uid : null)
      }
      onAndroidVideo={(uri) => navigation.push('ANDROID_VIDEOS_SCREEN', { uri })}
      onOpenConference={join}
      onListLesson={() => navigation.navigate('LECTURER_LIST_LESSON')}
      onClasswork={() => navigation.navigate('LECTURER_CLASSWORK', { fromClass: true })}
      goBack={() => navigation.navigate('MAIN_TAB')}
    />
  );
});
