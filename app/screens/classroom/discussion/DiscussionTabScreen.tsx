import { MESSAGE_PICTURES } from '@/foundation/images';
import { strings } from '@/foundation/translator';
import { Message } from '@/ui/Message';
import { Page } from '@/ui/Page';

export default function DiscussionTabScreen() {
  return (
    <Page>
      <Message picture={MESSAGE_PICTURES.building} text={strings('notBuiltYet')} />
    </Page>
  );
}
