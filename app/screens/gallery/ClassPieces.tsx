/*
 * Shows the pieces of a class's pages with made-up data: check-in, conference, lecturer actions,
 * placeholders, comments, scores and rings. Most callbacks do nothing. The switch and the check-in
 * card are the exceptions: they write to local state, which comes back to them as props, so that
 * they react to a press as they would on a real page.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { schoolTime } from '@/foundation/schoolTime';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { ExpandableText } from '@/ui/ExpandableText';
import { SegmentedSwitch } from '@/ui/SegmentedSwitch';
import { Text } from '@/ui/Text';
import { CommentBubble } from '@/views/CommentBubble';
import { CheckInCard } from '@/views/lessons/CheckInCard';
import { ConferenceBanner } from '@/views/lessons/ConferenceBanner';
import { LecturerActions } from '@/views/lessons/LecturerActions';
import { LessonCardPlaceholder, ScheduleCardPlaceholder } from '@/views/placeholders';
import { Ring } from '@/views/Ring';
import { ScoreGauge } from '@/views/ScoreGauge';

/**
 * The key returns in the mark and as the uid of one comment bubble, which ties these samples to
 * the same student.
 */
const rithy = { key: 'rithy', full_name: 'Sovann Rithy' };
/**
 * Used twice over in the first expandable text, so that there is something to fold beyond two
 * lines, while the "Yes!" below it shows a text that needs no folding.
 */
const long = 'The square of the longest side is the sum of the other two squares. That works for every right triangle!';
/**
 * There are 60,000 milliseconds in a minute. The samples reach back 1, 5, 90 and 3000 minutes, the
 * last being 50 hours, so that ages of minutes, hours and days can be compared.
 */
const minutesAgo = (count: number) => new Date(schoolTime().getTime() - count * 60_000);
const nothing = () => {};

/**
 * The time is taken once, when the module loads. The session therefore grows older while the app
 * stays open, unlike the comments, whose times are counted back anew at each render.
 */
const session = { key: 'today', created_at: schoolTime(), message: long };
/**
 * A complete attendance record for the session above. The card gets it only while the student
 * counts as checked in, and null otherwise.
 */
const mark = {
  key: 'mark',
  page_key: 0,
  date_key: 0,
  created_date: schoolTime(),
  created_by: rithy.key,
  created_byRef: { $ref: 'students/rithy' },
  checkInDate: schoolTime(),
  attendanceData: session,
  checkInStatus: { key: 1, text: 'Present' },
  termKey: '',
  studentKey: rithy.key,
};

/** What a class's pages share. */
export function ClassPieces() {
  const [day, setDay] = useState(1);
  // Moves the check-in card between its two states: onCheckIn brings the mark and a total of 1,
  // onEnd takes both back to null and 0.
  const [isThere, setThere] = useState(false);
  // The scores use valueBack as the key of their card, so two samples must not have the same
  // value. 10 / 3 is there as a score without a short decimal form. A ring takes its part as a
  // fraction, so 20 percent is passed as 0.2, and 0 and 100 show the two ends.
  return (
    <>
      <SegmentedSwitch
        options={[
          { label: strings('today'), value: 1 },
          { label: strings('all'), value: 0 },
        ]}
        selected={day}
        onChange={setDay}
      />
      <CheckInCard
        session={session}
        timeLeft={75}
        checkedIn={isThere ? mark : null}
        total={isThere ? 1 : 0}
        onCheckIn={() => setThere(true)}
        onEnd={() => setThere(false)}
      />
      <ConferenceBanner message={null} onJoin={nothing} />
      <LecturerActions
        className="8A"
        callbacks={{
          onCheckAttendance: nothing,
          onCreateLesson: nothing,
          onCreateClasswork: nothing,
          onCreateZoom: nothing,
          onCreateMaterial: nothing,
        }}
      />
      <ScheduleCardPlaceholder />
      <LessonCardPlaceholder />
      <Card style={styles.column}>
        <ExpandableText numberOfLines={2}>{`${long} ${long}`}</ExpandableText>
        <ExpandableText numberOfLines={2}>Yes!</ExpandableText>
      </Card>
      <Card style={styles.column}>
        <CommentBubble studentData={rithy} comment="Yes!" createdAt={minutesAgo(1)} />
        <CommentBubble studentData={rithy} comment={long} createdAt={minutesAgo(3000)} onProfile={nothing} />
        <CommentBubble studentData={rithy} comment={long} createdAt={minutesAgo(90)} uid="rithy" />
        <CommentBubble studentData={{ full_name: 'កែវ ស្រីមុំ' }} comment="អរគុណ​លោក​គ្រូ!" createdAt={minutesAgo(5)} />
      </Card>
      {[
        { valueBack: 0, totalPoint: 10 },
        { valueBack: 5, totalPoint: 10, onQuiz: nothing },
        { valueBack: 10 / 3, totalPoint: 10, onQuiz: nothing, disabled: true },
        { valueBack: 10, totalPoint: 10 },
      ].map((score) => (
        <Card key={score.valueBack} style={styles.column}>
          <ScoreGauge {...score} />
        </Card>
      ))}
      <Card>
        {[0, 20, 50, 75, 100].map((percent) => (
          <Ring key={percent} part={percent / 100} size={50} colors={[THEME.COLOR_CORRECT, THEME.PROGRESS]}>
            <Text kind="label">{`${percent}%`}</Text>
          </Ring>
        ))}
      </Card>
    </>
  );
}

/**
 * Stacks the contents of a card and stretches them to its full width.
 */
const styles = StyleSheet.create({ column: { flexDirection: 'column', alignItems: 'stretch' } });
