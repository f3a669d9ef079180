import type { SendResult } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Text } from '@/ui/Text';

/** Names the files that could not be uploaded. They are still picked and are sent with the next try. */
export const NotSent = ({ sent, failedFiles = [] }: Partial<SendResult>) =>
  failedFiles.length ? (
    <Text kind="note" role="alert" color={THEME.RED}>
      {`${strings('notSent')} ${failedFiles.join(', ')}`}
      {sent && `\n${strings('restSent')}`}
    </Text>
  ) : null;
