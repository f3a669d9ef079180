import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Scanner } from '@/platform/scanner';
import { useStores } from '@/stores';
import { Animation } from '@/ui/Animation';
import { Button } from '@/ui/Button';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Input } from '@/ui/Input';
import { Message } from '@/ui/Message';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';

/** Milliseconds without a refused code until it may be shown again. */
const AWAY = 1500;

/** Links a child by a QR code, which is scanned or typed. */
export default function ScanChildrenScreen() {
  const { parent, student } = useStores();
  const { goBack } = useAppNavigation();
  const [code, setCode] = useState('');
  const [rests, setRests] = useState(false);
  const [hasCamera, setHasCamera] = useState(true);
  const refused = useRef({ text: '', seen: 0 });

  async function link(text: string) {
    if (rests || !text.trim()) return;
    // Otherwise the camera would read the same code again, before the answer arrives and while a message is open.
    setRests(true);
    await parent.addChildren(text.trim(), (lists) => {
      if (lists) {
        student.account = { ...student.account, ...lists };
        goBack();
      }
      refused.current = { text, seen: performance.now() };
      setRests(false);
    });
  }

  /** Otherwise a refused code that stays before the camera would bring its message again and again. */
  function look(text: string) {
    const now = performance.now();
    const stays = text === refused.current.text && now - refused.current.seen < AWAY;
    if (stays) refused.current.seen = now;
    else void link(text);
  }

  return (
    <Page
      scrolls={false}
      bar={<GradientHeaderBar title={strings('scanStudentAccount')} onBack={goBack} />}
      footer={
        <View style={styles.field}>
          <View style={styles.grow}>
            <Input
              name={strings('scanQr')}
              placeholder={strings('scanQr')}
              kind="plain"
              value={code}
              onChange={setCode}
              onSubmitEditing={() => void link(code)}
            />
          </View>
          <Button title={strings('ok')} disabled={!code.trim()} busy={rests} onPress={() => link(code)} />
        </View>
      }
    >
      {hasCamera ? (
        <View style={styles.camera}>
          <Scanner rests={rests} onCode={look} onFailure={() => setHasCamera(false)} />
          <View style={styles.frame}>
            <Animation source={LottieAnimations.ON_SCAN} size={260} loop />
          </View>
          <Text color={THEME.WHITE} style={styles.hint}>
            {strings('askForQRStudentAccountToScan')}
          </Text>
        </View>
      ) : (
        <Message text={strings('askForQRStudentAccountToScan')} note={strings('cameraRefused')} />
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1 },
  camera: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: '#1c1d26' },
  frame: { opacity: 0.5, pointerEvents: 'none' },
  hint: {
    position: 'absolute',
    top: '12%',
    marginHorizontal: 24,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 20,
    backgroundColor: 'rgba(0,0,0,.65)',
    textAlign: 'center',
  },
});
