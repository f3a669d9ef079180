import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ActiveExam, Maybe } from '@/foundation/records';
import { toDate } from '@/foundation/dates';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { cloud } from '@/platform/cloud';
import { type PageHandle, WebPage } from '@/platform/webPage';
import { settings } from '@/settings';
import { retryWhenOnline, whenLineIsBack } from '@/services/line';
import { getServerTime } from '@/services/presence';
import { useStores } from '@/stores';
import { Button } from '@/ui/Button';
import { LottieLoader } from '@/ui/LottieLoader';
import { Message } from '@/ui/Message';
import { rootNavigation, useHeldPage } from '@/ui/navigation';
import { Text } from '@/ui/Text';
import { WebPageFrame } from '@/ui/WebPageFrame';

/** Prevents selecting text, since phones offer to search the web for it. */
const UNMARKABLE = "document.body.style.userSelect = document.body.style.webkitUserSelect = 'none'";

/** The exam site, where a student takes the school's exam. */
export default observer(function ExamSchoolScreen() {
  const { exam: store, student } = useStores();
  const { uid } = student;
  const [exam, setExam] = useState<Maybe<ActiveExam>>();
  const address = useExamPage(exam);
  const isOver = useIsOver(uid, exam?.endDateTime);
  const page = useRef<PageHandle>(null);
  const [failures, setFailures] = useState(0);
  useHeldPage(!isOver);
  useEffect(() => store.fetchStudentExamSubmittedSnapshot(uid ?? '', rootNavigation, setExam), [store, uid]);
  return (
    <WebPageFrame>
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
          loader={<LottieLoader />}
          failure={(retry) => (
            <SiteAway
              failures={failures}
              onRetry={() => {
                setFailures(failures + 1);
                retry();
              }}
            />
          )}
          onLoadEnd={() => page.current?.run(UNMARKABLE)}
        />
      ) : (
        <LottieLoader />
      )}
    </WebPageFrame>
  );
});

/** The longest pause between two tries is this power of two, in seconds. */
const MOST = 4;

/** Tries again by itself, also if only the exam site was away and not the connection. */
function SiteAway({ failures, onRetry }: { failures: number; onRetry: () => void }) {
  const retry = useEffectEvent(onRetry);
  useEffect(() => whenLineIsBack(() => retry(), Math.min(failures + 1, MOST)), [failures]);
  return <Message kind="offline" onRetry={onRetry} />;
}

/**
 * The address contains a token that proves who the student is, so it must not be logged. It stays the same during one
 * exam, since a new one would load the page again in the middle of an answer.
 */
function useExamPage(exam: Maybe<ActiveExam>) {
  const place = exam?.examKey && `/school-exam/${exam.examKey}/${exam.classworkKey}/`;
  const [page, setPage] = useState<{ place: string; address: string }>();
  useEffect(() => {
    if (!place) return;
    let isOpen = true;
    const show = (token: string) =>
      isOpen && setPage({ place, address: `${settings.examSite}${place}?token=${encodeURIComponent(token)}` });
    const readToken = () => cloud.accounts.idToken();
    retryWhenOnline(readToken, () => isOpen).then(show, () => show(''));
    return () => {
      isOpen = false;
    };
  }, [place]);
  return page?.place === place ? page?.address : undefined;
}

const PAUSE = 10_000;
/** Asks again after ten minutes at the latest, since this device's clock may run slower than the school's. */
const LONGEST = 600_000;

/**
 * Whether the exam's time has ended by the school's clock. Then the student can leave, even if the exam site has not
 * removed the marker of the running exam.
 */
function useIsOver(uid: Maybe<string>, end: Maybe<Date>) {
  const [isOver, setOver] = useState(false);
  const time = end && toDate(end).getTime();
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
