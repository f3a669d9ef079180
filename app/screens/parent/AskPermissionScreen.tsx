import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { withKey } from '@/foundation/outbox';
import type { KeptDraft, SendResult, StudentProfile } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import type { PickedFile } from '@/platform/pickers';
import { useStores } from '@/stores';
import { draftAt } from '@/stores/outbox/drafts';
import type { LeaveFile } from '@/stores/parent/leaveRequests';
import { ActionSheet } from '@/ui/ActionSheet';
import type { SheetHandle } from '@/ui/BottomSheet';
import { Button } from '@/ui/Button';
import { DayField } from '@/ui/DayField';
import { EmptyState } from '@/ui/EmptyState';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Input } from '@/ui/Input';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { PickedField } from '@/ui/PickedField';
import { refuse } from '@/ui/refuse';
import { Text } from '@/ui/Text';
import { type Form, useForm } from '@/ui/useForm';
import { chooseFiles } from '@/views/usePicking';
import { ChildHead } from './ChildHead';

/** The first three are the kinds that `chooseFiles` knows. The last entry closes the list. */
const entries = [
  { key: 0, text: 'ឯកសារហ្វាល់' },
  { key: 1, text: 'បណ្ណាល័យរូបភាព' },
  { key: 2, text: 'កាមេរ៉ា' },
  { key: 3, text: 'ដកចេញ' },
  { key: 4, text: 'បោះបង់' },
];

/** The form for a leave request. */
export default observer(function AskPermissionScreen() {
  const { parent } = useStores();
  const { goBack } = useAppNavigation();
  // Remembered, since another child may be selected while this page is open.
  const [child] = useState(parent.selectedChildPermission);
  const bar = <GradientHeaderBar title={strings('permission')} onBack={goBack} />;
  if (child) return <LeaveForm child={child} bar={bar} />;
  return (
    <Page bar={bar}>
      <EmptyState />
    </Page>
  );
});

interface Leave {
  reason: string;
  from?: Date;
  to?: Date;
  attached: LeaveFile | null;
}

type KeptLeave = KeptDraft<Pick<Leave, 'from' | 'to'> & { readonly isPhoto: boolean }, PickedFile>;

/** Keeps a request that is only begun, also after a restart. Call what it returns when the request is sent. */
function useKeptLeave(device: ReturnType<typeof draftAt<KeptLeave>>, { values, change }: Form<Leave>, isNew: boolean) {
  const isRecalled = useRef(false);
  /** The form shows what the device keeps already. If two tabs kept it again and again, they would never end. */
  const isKept = useRef(false);
  useEffect(
    () =>
      device.follow((kept, isOfOtherTab) => {
        isRecalled.current = true;
        if (!isOfOtherTab && (!kept || !isNew)) return;
        const [file] = kept?.files ?? [];
        const { from, to, isPhoto = false } = kept?.what ?? {};
        isKept.current = true;
        change({ reason: kept?.text ?? '', from, to, attached: file ? { file, isPhoto } : null });
      }),
    // Only when the page opens.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [],
  );
  useEffect(() => {
    if (isKept.current || !isRecalled.current) return void (isKept.current = false);
    const { reason, from, to, attached } = values;
    const what = from || to || attached ? { from, to, isPhoto: !!attached?.isPhoto } : undefined;
    void device.keep({ text: reason, files: attached ? [withKey(attached.file)] : [], what });
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [values]);
  return () => void device.keep({ files: [] });
}

const LeaveForm = observer(function LeaveForm({ child, bar }: { child: StudentProfile; bar: ReactNode }) {
  const { outbox, parent } = useStores();
  const { goBack } = useAppNavigation();
  const lastRefused = () => outbox.refused('leave', child.key).slice(-1);
  // A request that was refused after it had waited is shown here again. The next try replaces it.
  const [refused, setRefused] = useState(lastRefused);
  const form = useForm<Leave>(() => {
    const [last] = refused;
    const [file] = last?.files ?? [];
    const { from, to, isPhoto = false } = last?.what ?? {};
    return { reason: last?.text ?? '', from, to, attached: file ? { file, isPhoto } : null };
  });
  const forget = useKeptLeave(draftAt<KeptLeave>(outbox, 'leave', child.key), form, !refused.length);
  const { reason, from, to, attached } = form.values;
  const menu = useRef<SheetHandle>(null);

  async function pick({ key }: { key: number }) {
    if (key === 3) return form.change({ attached: null });
    const [file] = await chooseFiles({ key }, undefined, undefined, () => [
      strings('tooBigSize'),
      strings('maximum25Mb'),
    ]);
    if (file) form.change({ attached: { file: withKey(file), isPhoto: key !== 0 } });
  }

  function thank({ isWaiting }: SendResult) {
    const [title, text] = isWaiting
      ? [strings('permission'), strings('goesOutWithLine')]
      : ['ជោគជ័យ', 'ពាក្យសុំច្បាប់ត្រូវបានបញ្ចូនរួចរាល់ សូមរង់ចាំការឆ្លើយតប៕'];
    alert(title, text, [{ text: 'អរគុណ', onPress: goBack }], { cancelable: false });
  }

  async function send() {
    if (!from || !to || !reason.trim()) {
      return refuse(strings('permission'), 'សូមជ្រើសរើសថ្ងៃឈប់សម្រាក និងប្រាប់អំពីមូលហេតុ៕');
    }
    const sending = parent.sendPermission(child, reason, attached, from, to);
    // From now on the outbox keeps it. If the days were wrong, nothing was sent, and the draft is kept again.
    forget();
    const result = await sending;
    if (!result) return form.change({});
    await outbox.drop(refused);
    if (result.sent || result.isWaiting) thank(result);
    else setRefused(lastRefused());
  }

  return (
    <Page footer={<Button title="បញ្ជូនពាក្យស្នើរសុំ" busy={parent.loadingSendPermission} onPress={send} />} bar={bar}>
      <ChildHead child={child} />
      <Text kind="note">រៀបចំធ្វើការស្នើសុំច្បាប់ឈប់សម្រាក</Text>
      <Input label="មូលហេតុស្នើរសុំ៖" placeholder="សរសេរមូលហេតុ" multiline {...form.text('reason')} />
      <PickedField
        optional
        label="ឯកសារបន្ថែម៖"
        value={attached?.file.name}
        placeholder="ជ្រើសរើសឯកសារ"
        icon="paperclip"
        onPress={() => menu.current?.open()}
      />
      <Text kind="label">ស្នើរសុំសម្រាប់ថ្ងៃ៖</Text>
      <DayField label="ចាប់ពីថ្ងៃ" date={from} onPick={(day) => form.change({ from: day })} />
      <DayField label="រហូតដល់ថ្ងៃ" date={to} onPick={(day) => form.change({ to: day })} />
      <ActionSheet modalRef={menu} label="ឯកសារបន្ថែម" entries={entries} onChoose={(entry) => void pick(entry)} />
    </Page>
  );
});
