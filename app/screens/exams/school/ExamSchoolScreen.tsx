import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ActiveExam, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { cloud } from '@/platform/cloud';
import { type PageHandle, WebPage } from '@/platform/webPage';
import { settings } from '@/settings';
import { getServerTime } from '@/services/presence';
import { useStores } from '@/stores';
import { Button } from '@/ui/Button';
import { LottieLoader } from '@/ui/LottieLoader';
import { rootNavigation, useHeldPage } from '@/ui/navigation';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';

/** Marked words can be searched for. */
const UNMARKABLE = "document.body.style.userSelect = document.body.style.webkitUserSelect = 'none'";

/** The exam site, where a student takes the school's exam. */
export default observer(function ExamSchoolScreen() {
  const { exam: store, student } = useStores();
  const { uid } = student;
  const [exam, setExam] = useState<Maybe<ActiveExam>>();
  const address = useExamPage(exam);
  const isOver = useIsOver(uid, exam?.endDateTime);
  const page = useRef<PageHandle>(null);
  useHeldPage(!isOver);
  useEffect(() => store.fetchStudentExamSubmittedSnapshot(uid ?? '', rootNavigation, setExam), [store, uid]);
  return (
    <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.page}>
      {isOver && (
        <View role="alert" style={styles.over}>
          <Text style={styles.grow}>{strings('yourExamHasExpired')}</Text>
          <Button title={strings('back')} onPress={() => rootNavigation.navigate('CLASSROOM_TAB')} />
        </View>
      )}
      {address ? (
        <WebPage
          ref={page}
          isExam
          source={{ uri: address }}
          label={strings('exam')}
          onLoadEnd={() => page.current?.run(UNMARKABLE)}
        />
      ) : (
        <LottieLoader />
      )}
    </SafeAreaContainer>
  );
});

/**
 * The address proves who the student is, so no log may hold it. It stays the same for as long as it is the same exam:
 * another one would load the page anew, in the middle of an answer.
 */
function useExamPage(exam: Maybe<ActiveExam>) {
  const place = exam?.examKey && `/school-exam/${exam.examKey}/${exam.classworkKey}/`;
  const [page, setPage] = useState<{ place: string; address: string }>();
  useEffect(() => {
    if (!place) return;
    let isOpen = true;
    const show = (token: string) =>
      isOpen && setPage({ place, address: `${settings.examSite}${place}?token=${encodeURIComponent(token)}` });
    cloud.accounts.idToken().then(show, () => show(''));
    return () => {
      isOpen = false;
    };
  }, [place]);
  return page?.place === place ? page?.address : undefined;
}

const PAUSE = 10_000;
/** The clock of this device may run slower than the school's. */
const LONGEST = 600_000;

/** Whether the exam's time has ended by the school's clock. Then a site that forgot the student must not hold them. */
function useIsOver(uid: Maybe<string>, end: Maybe<Date>) {
  const [isOver, setOver] = useState(false);
  const time = end?.getTime();
  useEffect(() => {
    if (!time) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isOpen = true;
    const look = async () => {
      const { status, timestamp } = await getServerTime(uid);
      if (!isOpen) return;
      if (status !== 'offline' && timestamp >= time) return setOver(true);
      timer = setTimeout(look, Math.min(Math.max(time - timestamp, 0) + PAUSE, LONGEST));
    };
    void look();
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, [uid, time]);
  return isOver;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: THEME.WHITE },
  over: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 8,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
    backgroundColor: THEME.ANSWER_BG,
  },
  grow: { flex: 1 },
});
