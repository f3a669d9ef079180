/*
 * Renders a page that has nothing of its own except a title bar and a notice, and the bar's back
 * action leaves it.
 */
import { CenteredHeaderBar } from '@/ui/headers/CenteredHeaderBar';
import { InactiveContentNotice } from '@/ui/InactiveContentNotice';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';

export default function AchievementTestScreen() {
  const { goBack } = useAppNavigation();
  return (
    <Page bar={<CenteredHeaderBar title="Achievement Test" onGoBack={goBack} />}>
      <InactiveContentNotice />
    </Page>
  );
}
