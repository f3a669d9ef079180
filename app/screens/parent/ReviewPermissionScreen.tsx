import { LinearGradient } from 'expo-linear-gradient';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { toMidDate } from '@/foundation/formatUtils';
import type { LeaveRequest, Maybe } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { ACCENT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { EmptyState } from '@/ui/EmptyState';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { LottieLoader } from '@/ui/LottieLoader';
import { useAppNavigation } from '@/ui/navigation';
import { openFile } from '@/ui/openFile';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { ChildHead } from './ChildHead';

const across = { start: { x: 0, y: 0 }, end: { x: 1, y: 0 }, style: StyleSheet.absoluteFill };

const PENDING = 1;
const WITHDRAWN = 2;

const day = (date: Maybe<Date>) => (date ? toMidDate(date) : '');
const pictures: Readonly<Record<number, typeof THEME.APPROVE>> = { 1: THEME.PERMISSION_SENDING, 2: THEME.APPROVE };

/** A leave request, with the school's decision. */
export default observer(function ReviewPermissionScreen() {
  const { parent } = useStores();
  const { goBack } = useAppNavigation();
  const { selectedChildPermission: child } = parent;
  const request = parent.reviewedPermission();
  const bar = <GradientHeaderBar title="ពាក្យសុំច្បាប់" onBack={goBack} />;
  if (!request) return <Page bar={bar}>{parent.loadingSubscribePermission ? <LottieLoader /> : <EmptyState />}</Page>;

  const withdraw = () =>
    alert('បញ្ឈប់ពាក្យសុំច្បាប់', 'តើលោកអ្នកចង់បញ្ឈប់ការដាក់ពាក្យសុំច្បាប់មែនទេ?', [
      { text: 'បោះបង់', style: 'cancel' },
      { text: 'បញ្ឈប់', style: 'destructive', onPress: () => void parent.onCancelPermission() },
    ]);
  return (
    <Page
      bar={bar}
      footer={
        request.request_status?.key === PENDING && (
          <Button title="បញ្ឈប់ការស្នើរសុំ" variant="danger" busy={parent.loadingCancelPermission} onPress={withdraw} />
        )
      }
    >
      <ChildHead child={child} />
      {request.reject_reason ? (
        <View style={styles.card}>
          <LinearGradient colors={['#f6e6e9', '#ffffff']} {...across} />
          <Text kind="strong" color="#e32f40">
            មូលហេតុនៃបដិសេធ
          </Text>
          <Text>{request.reject_reason}</Text>
        </View>
      ) : null}
      <Decision request={request} />
      <Text kind="label">មូលហេតុស្នើរសុំ</Text>
      <Text selectable>{request.reason}</Text>
      <Text kind="label">ឯកសារបន្ថែម</Text>
      {request.attachment && <Attachment file={request.attachment} />}
    </Page>
  );
});

function Decision({ request }: { request: LeaveRequest }) {
  const { status, approval, cancel_date, created_at, days, from_date, to_date } = request;
  const isWithdrawn = status?.key === WITHDRAWN;
  const picture = isWithdrawn ? undefined : pictures[approval?.key ?? 0];
  return (
    <View style={[styles.card, styles.row]}>
      <LinearGradient colors={['#dde9fb', '#ffffff']} {...across} />
      <View style={styles.texts}>
        <Text kind="heading" color={isWithdrawn ? THEME.SUB_TEXT : ACCENT}>
          {isWithdrawn ? 'ត្រូវបានបញ្ឈប់ការស្នើរ' : approval?.text}
        </Text>
        <Text>{`នៅថ្ងៃទី ${day(isWithdrawn ? cancel_date : created_at)}`}</Text>
        <Text>{`រយៈពេល ${days ?? ''} ថ្ងៃ`}</Text>
        <Text>{`ចាប់ពីថ្ងៃទី ${day(from_date)}`}</Text>
        <Text>{`រហូតដល់ ${day(to_date)}`}</Text>
      </View>
      {picture && <Picture source={picture} size={100} />}
    </View>
  );
}

interface AttachmentProps {
  file: NonNullable<LeaveRequest['attachment']>;
}

const Attachment = ({ file: { key, fileUrl, fileName, fileType } }: AttachmentProps) => (
  <Card onPress={() => openFile(fileUrl, `${key}${fileName}`, fileName)}>
    <Picture source={fileType === 'image' ? fileUrl : THEME.FILE_DOCS} size={52} />
    <View style={styles.texts}>
      <Text kind="strong" numberOfLines={2}>
        {fileName}
      </Text>
      <Text kind="note">{fileType}</Text>
    </View>
  </Card>
);

const styles = StyleSheet.create({
  card: { ...SURFACES.card, gap: 4, padding: 16, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
});
