import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SendResult, WorkFile } from '@/foundation/records';
import type { AttachButtons } from '@/foundation/tables/buttonTables';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { AttachmentModal } from '@/ui/AttachmentModal';
import type { SheetHandle } from '@/ui/BottomSheet';
import { Text } from '@/ui/Text';
import { WorkForm } from '@/views/homework/WorkForm';
import { NotSent } from '@/views/NotSent';
import { adviceFor, statusOf } from './workTexts';

interface Props {
  submitted: boolean;
  /** The submission waits for a connection. */
  notSentYet: boolean;
  graded: boolean;
  expired: boolean;
  /** The submission is still being read. */
  loading: boolean;
  attachFiles: readonly WorkFile[];
  note: string;
  /** What was written or attached too late: the remark and the names of files. */
  unsent: readonly string[];
  /** The result of the last try to hand it in. */
  result?: SendResult;
  /** The file that is being opened. */
  selectFile: WorkFile | null;
  modalRef: Ref<SheetHandle>;
  onChangeNote: (text: string) => void;
  onAttach: (kind: (typeof AttachButtons)[number]) => void;
  onSubmit: () => unknown;
  onOpenMyFile: (file: WorkFile) => unknown;
  onRemoveAttachFile: (file: WorkFile) => void;
}

/** Lets a student write, attach and hand in a work. */
export function OwnWorkSheet({ submitted, notSentYet, graded, expired, loading, modalRef, ...rest }: Props) {
  const state = { submitted, notSentYet, graded, expired };
  const advice = adviceFor(state);
  const closed = expired || loading;
  return (
    <AttachmentModal
      modalRef={modalRef}
      HeaderComponent={
        <View style={styles.row}>
          <Text kind="heading" role="none" style={styles.grow}>
            {strings('yourWork')}
          </Text>
          <View style={styles.status}>
            <Text kind="note">{strings('status')}</Text>
            <Text kind="label">{strings(statusOf(state))}</Text>
          </View>
        </View>
      }
    >
      {advice && <Text kind="note">{strings(advice)}</Text>}
      <WorkForm
        text={rest.note}
        placeholder={strings('remark')}
        attachTitle={strings('attach')}
        submitTitle={strings('submit')}
        files={rest.attachFiles}
        opening={rest.selectFile}
        locked={closed || graded}
        closed={closed}
        onChangeText={rest.onChangeNote}
        onAttach={rest.onAttach}
        onSubmit={rest.onSubmit}
        onOpenFile={rest.onOpenMyFile}
        onRemoveFile={rest.onRemoveAttachFile}
      >
        {graded ? <NotSent failedFiles={rest.unsent} /> : <Outcome {...rest.result} />}
      </WorkForm>
    </AttachmentModal>
  );
}

/** Says why something could not be handed in. */
function Outcome({ sent, failedFiles, unchanged }: Partial<SendResult>) {
  if (failedFiles?.length) return <NotSent sent={sent} failedFiles={failedFiles} />;
  if (sent !== false || unchanged) return null;
  return (
    <Text kind="note" role="alert" color={THEME.RED}>
      {strings('workNotSubmitted')}
    </Text>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
  status: { alignItems: 'flex-end' },
});
