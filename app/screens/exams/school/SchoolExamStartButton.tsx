import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';

interface Props {
  /** It is still being checked whether the exam can be started. */
  loading: boolean;
  completed: boolean;
  expired: boolean;
  inRange: boolean;
  /** The name of the exam. */
  name?: string;
  onStart: () => unknown;
}

export function SchoolExamStartButton({ loading, completed, expired, inRange, name = '', onStart }: Props) {
  if (completed) return <Button title={strings('hadDone')} variant="second" disabled />;
  const canStart = inRange && !expired && !loading;
  const title = expired ? strings('expired') : inRange || loading ? name : strings('examIsNotYetStarted');
  return <Button title={title} busy={loading} disabled={!canStart} onPress={onStart} />;
}
