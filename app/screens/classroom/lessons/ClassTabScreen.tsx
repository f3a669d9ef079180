import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { employeesRef } from '@/foundation/refs/cloudRefs';
import { quietly } from '@/foundation/log';
import { documentIn } from '@/platform/cloud/values';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ClassLessonsView } from '@/views/lessons/ClassLessonsView';
import { useDocument } from '@/views/useDocument';
import { useAttendance, useMeetingToday } from '@/views/lessons/useClassNow';
import { useJoinMeeting } from './useJoinMeeting';

/** Milliseconds before a visit is recorded. A person who leaves sooner has not really opened the class. */
const VISIT = 1000;

export default observer(function ClassTabScreen() {
  const { audit, auth, outbox, student } = useStores();
  const navigation = useAppNavigation();
  const [opened] = useState(student.selectedClass);
  const reading = useLoad('lessons', student.fetchClassMaterial, student.fetchRefreshLesson);
  const instructor = useDocument(documentIn(employeesRef(), opened.instructor?.key));
  const meeting = useMeetingToday(student.parentAccount ? null : opened);
  const { join, isJoining } = useJoinMeeting();
  const { timeLeft, checkIns } = useAttendance(opened, student.attendance, student.uid);

  useEffect(() => {
    const { uid, parentAccount, teacherAccount } = student;
    quietly('group', student.fetchStudentGroupWork());
    if (opened.instructor) quietly('chapters', student.fetchLessonChapter());
    student.fetchSelectedLesson();
    void student.getAvailableAttendance();
    const visit = setTimeout(
      () => audit.auditLogStudentClickSchedule(!parentAccount && !teacherAccount, uid, opened),
      VISIT,
    );
    return () => {
      clearTimeout(visit);
      // The first tab only closes when the class is left.
      student.ofClass.releaseAll();
    };
  }, [audit, opened, student]);

  async function checkIn() {
    const { attendanceRequireLocation, attendanceRequireRadiusM } = auth.sys_app ?? {};
    await student.checkInWithLocationOrNot(attendanceRequireLocation, attendanceRequireRadiusM);
  }

  return (
    <ClassLessonsView
      selectedClass={student.selectedClass}
      lessons={student.data}
      reading={reading}
      uid={student.uid}
      loginType={student.loginType}
      parentAccount={student.parentAccount}
      instructor={instructor}
      zoom={meeting}
      language={auth.language}
      loadingStartMeeting={isJoining}
      // Otherwise students who have checked in would be asked to do so again.
      attendance={checkIns && student.attendance}
      timeLeft={timeLeft}
      alreadyCheckIn={checkIns?.find(({ studentKey }) => studentKey === student.uid)}
      notSentYet={outbox.at('checkIn', student.attendance?.key).some(({ state }) => state === 'waiting')}
      totalStudentCheckIn={checkIns?.length}
      onCheckIn={checkIn}
      onClearAttendance={student.clearAttendanceStore}
      onFetchMore={student.fetchMoreLesson}
      onViewLesson={(lesson) => student.fetchSelectedTopic(lesson, navigation)}
      onLike={({ termKey = '', classKey = '', key }, isLiked) =>
        student.likeUnLikeLesson(termKey, classKey, key, isLiked ? student.uid : null)
      }
      onAndroidVideo={(uri) => navigation.push('ANDROID_VIDEOS_SCREEN', { uri })}
      onOpenConference={join}
      onListLesson={() => navigation.navigate('LIST_LESSON')}
      onClasswork={() => navigation.navigate('CLASSWORK', { fromAssignment: true })}
      onAttendance={() => navigation.navigate('LIST_ATTENDANCE_SUBJECT')}
      goBack={navigation.goBack}
    />
  );
});
