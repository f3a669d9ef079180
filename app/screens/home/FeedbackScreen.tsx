/*
 * Shows a fixed, translated message that there is no feedback, under a bar that leads back; it
 * reads nothing from a store.
 */
import { strings } from '@/foundation/translator';
import { EmptyState } from '@/ui/EmptyState';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';

export default function FeedbackScreen() {
  const { goBack } = useAppNavigation();
  return (
    <Page bar={<GradientHeaderBar title={strings('feedback')} onBack={goBack} />}>
      <EmptyState title={strings('feedbackEmpty')} note={strings('feedbackMemo')} />
    </Page>
  );
}
