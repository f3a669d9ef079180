import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Message } from '@/ui/Message';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';

/** For the page of an exam that was opened without one, such as by the browser's way forward. */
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
