import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Message } from '@/ui/Message';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';

/** For an exam page that was opened without an exam, for example by the browser's forward button. */
export function NoExam() {
  const { goBack } = useAppNavigation();
  return (
    <Page>
      <Message>
        <Button title={strings('back')} variant="quiet" onPress={goBack} />
      </Message>
    </Page>
  );
}
