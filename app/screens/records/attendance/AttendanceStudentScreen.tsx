import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Scanner } from '@/platform/scanner';
import { useStores } from '@/stores';
import { Animation } from '@/ui/Animation';
import { COLUMN } from '@/ui/column';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { Icon } from '@/ui/Icon';
import { Message } from '@/ui/Message';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { QrCode } from '@/ui/QrCode';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { ACCENT } from '@/ui/accent';

/** The student's QR code for the teacher to scan, or a camera to scan the teacher's. */
export default observer(function AttendanceStudentScreen() {
  const navigation = useAppNavigation();
  const [mode, setMode] = useState<'mine' | 'teacher'>('mine');
  const tab = (of: typeof mode, title: string) => (
    <Touchable
      aria-selected={mode === of}
      onPress={() => setMode(of)}
      style={[styles.tab, mode === of && styles.selected]}
    >
      <Text kind="strong" color={mode === of ? ACCENT : THEME.SUB_TEXT}>
        {title}
      </Text>
    </Touchable>
  );
  return (
    <Page
      scrolls={mode === 'mine'}
      bar={<ModalHeader btnText={strings('back')} title={strings('viewAttendance')} onPress={navigation.goBack} />}
      footer={
        <View style={styles.tabs}>
          {tab('mine', strings('scanMyQR'))}
          {tab('teacher', strings('scanQRTeacher'))}
        </View>
      }
    >
      {mode === 'mine' ? <OwnCode /> : <TeachersCode />}
    </Page>
  );
});

const OwnCode = observer(function OwnCode() {
  const { account, displayName, photoUrl } = useStores().student;
  const { width } = useWindowDimensions();
  const size = Math.min(width, COLUMN / 1.5) - 130;
  return (
    <View style={styles.card}>
      <View style={styles.person}>
        {photoUrl ? (
          <Picture source={photoUrl} width={50} height={60} />
        ) : (
          <View style={styles.nobody}>
            <Icon name="user" size={28} color={THEME.SUB_TEXT} />
          </View>
        )}
        <View style={styles.names}>
          <Text kind="heading">{displayName}</Text>
          <Text kind="note">10 Orvanta International School - P2</Text>
        </View>
      </View>
      <View style={styles.code}>
        {account.key && <QrCode text={account.key} label={strings('scanMyQR')} size={size} />}
        <View style={styles.above}>
          <Animation source={LottieAnimations.SCANNING} loop size={size} />
        </View>
      </View>
      <Text kind="note" style={styles.guide}>{`${strings('scanQRToRecordAttendance')} `}</Text>
    </View>
  );
});

/** Scanning a code records nothing: it is only logged. */
function TeachersCode() {
  const [hasFailed, setFailed] = useState(false);
  const { width } = useWindowDimensions();
  if (hasFailed) return <Message text={strings('cameraRefused')} />;
  return (
    <View style={styles.camera}>
      <Scanner onCode={() => console.log(' SCAN SUCCESS')} onFailure={() => setFailed(true)} />
      <View style={styles.above}>
        <Animation source={LottieAnimations.ON_SCAN} loop size={Math.min(width, COLUMN)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...SURFACES.card, gap: 18, padding: 18 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  nobody: {
    width: 50,
    height: 60,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: THEME.BACKGROUND,
  },
  names: { flex: 1 },
  code: { alignItems: 'center' },
  above: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    opacity: 0.5,
    pointerEvents: 'none',
  },
  guide: { textAlign: 'center' },
  camera: { flex: 1, overflow: 'hidden', backgroundColor: '#000000' },
  tabs: { flexDirection: 'row' },
  tab: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 48,
    borderTopWidth: 2,
    borderColor: 'transparent',
  },
  selected: { borderColor: ACCENT },
});
