import { Card } from '@/ui/Card';
import { StyleSheet } from 'react-native';
import { CommentBubble } from '@/views/CommentBubble';
import { ScoreGauge } from '@/views/ScoreGauge';

const rithy = { key: 'rithy', full_name: 'Sovann Rithy' };
const long = 'The square of the longest side is the sum of the other two squares. That works for every right triangle!';
const minutesAgo = (count: number) => new Date(Date.now() - count * 60_000);

/** What a class's pages share. */
export const ClassPieces = () => (
  <>
    <Card style={styles.column}>
      <CommentBubble studentData={rithy} comment="Yes!" createdAt={minutesAgo(1)} />
      <CommentBubble studentData={rithy} comment={long} createdAt={minutesAgo(3000)} onProfile={() => {}} />
      <CommentBubble studentData={rithy} comment={long} createdAt={minutesAgo(90)} uid="rithy" />
      <CommentBubble studentData={{ full_name: 'កែវ ស្រីមុំ' }} comment="អរគុណ​លោក​គ្រូ!" createdAt={minutesAgo(5)} />
    </Card>
    {[
      { valueBack: 0, totalPoint: 10 },
      { valueBack: 5, totalPoint: 10, onQuiz: () => {} },
      { valueBack: 10 / 3, totalPoint: 10, onQuiz: () => {}, disabled: true },
      { valueBack: 10, totalPoint: 10 },
    ].map((score) => (
      <Card key={score.valueBack} style={styles.column}>
        <ScoreGauge {...score} />
      </Card>
    ))}
  </>
);

const styles = StyleSheet.create({ column: { flexDirection: 'column', alignItems: 'stretch' } });
