import { type Ref, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SendResult, WorkFile } from '@/foundation/records';
import { AttachButtons } from '@/foundation/tables/buttonTables';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ActionSheet } from '@/ui/ActionSheet';
import type { SheetHandle } from '@/ui/BottomSheet';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { Text } from '@/ui/Text';
import { NotSent } from '@/views/NotSent';
import { AttachmentModal } from '@/ui/AttachmentModal';
import { WorkFileRow } from './WorkFileRow';
import { adviceFor, statusOf } from './workTexts';

interface Props {
  submitted: boolean;
  /** It waits for a line. */
  notSentYet: boolean;
  graded: boolean;
  expired: boolean;
  /** What was handed in is still being looked up. */
  loading: boolean;
  attachFiles: readonly WorkFile[];
  note: string;
  /** How the last try to hand it in ended. */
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

/** Where a student hands in their work. */
export function OwnWorkSheet({ submitted, notSentYet, graded, expired, loading, modalRef, ...rest }: Props) {
  const menu = useRef<SheetHandle>(null);
  const state = { submitted, notSentYet, graded, expired };
  const advice = adviceFor(state);
  const closed = expired || loading;
  const locked = closed || graded;
  return (
    <>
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
        <Input
          multiline
          placeholder={strings('remark')}
          value={rest.note}
          onChange={rest.onChangeNote}
          disabled={locked}
        />
        <View style={styles.row}>
          <Button
            title={strings('attach')}
            icon="paperclip"
            variant="second"
            disabled={locked}
            onPress={() => menu.current?.open()}
            style={styles.grow}
          />
          <Button title={strings('submit')} disabled={locked} onPress={rest.onSubmit} style={styles.grow} />
        </View>
        <Outcome {...rest.result} />
        {rest.attachFiles.map((file) => (
          <WorkFileRow
            key={'uri' in file ? file.uri : file.key}
            file={file}
            opening={rest.selectFile === file}
            disabled={closed}
            onOpen={() => rest.onOpenMyFile(file)}
            onRemove={locked ? undefined : () => rest.onRemoveAttachFile(file)}
          />
        ))}
      </AttachmentModal>
      <ActionSheet entries={AttachButtons} label={strings('attach')} modalRef={menu} onChoose={rest.onAttach} />
    </>
  );
}

/** Why something, or all of it, is still here. */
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
