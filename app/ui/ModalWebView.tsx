import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import type { PageHandle, PageState } from '@/platform/webPage';
import { BottomSheet, type SheetHandle } from './BottomSheet';
import { Busy } from './Busy';
import { IconButton } from './Button';
import { DocumentViewer } from './DocumentViewer';
import { Icon } from './Icon';
import { driver } from './motion';
import { Text } from './Text';

const SECURE = '#31a14c';
const INSECURE = '#5a6266';

/** The name of the host, without a port. */
export const hostOf = (address: string): string =>
  (address.includes('//') ? address.split('/')[2] : address.split('/')[0])?.split(/[:?]/)[0] ?? '';

/** Shows a document in a sheet, with the buttons of a small browser. */
export function ModalWebView({ downloadUrl, ref }: { downloadUrl?: string; ref?: Ref<SheetHandle> }) {
  const sheet = useRef<SheetHandle>(null);
  const page = useRef<PageHandle>(null);
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open(), close: () => sheet.current?.close() }), []);
  const [state, setState] = useState<PageState>();
  const [isLoaded, setLoaded] = useState(false);
  const [progress] = useState(() => new Animated.Value(0));
  const to = (toValue: number) => Animated.timing(progress, { toValue, duration: 200, easing: Easing.ease, ...driver });
  return (
    <BottomSheet
      hasButton
      modalRef={sheet}
      label={strings('document')}
      height={THEME.VIEW_PORT_HEIGHT}
      noMargin
      popUpHeight={0}
      scrolls={false}
      HeaderComponent={
        <Header
          state={state}
          progress={progress}
          onClose={() => sheet.current?.close()}
          onBack={() => page.current?.goBack()}
          onForward={() => page.current?.goForward()}
        />
      }
    >
      <DocumentViewer
        ref={page}
        source={downloadUrl}
        onStateChange={setState}
        onLoadStart={() => to(0.2).start()}
        onLoadProgress={() => to(0.5).start()}
        onLoadEnd={() => {
          setLoaded(true);
          Animated.sequence([to(1), to(2)]).start(({ finished }) => finished && progress.setValue(0));
        }}
      />
      {!isLoaded && (
        <View style={styles.waiting}>
          <Busy />
        </View>
      )}
    </BottomSheet>
  );
}

interface HeaderProps {
  state?: PageState;
  progress: Animated.Value;
  onClose: () => void;
  onBack: () => void;
  onForward: () => void;
}

function Header({ state, progress, onClose, onBack, onForward }: HeaderProps) {
  const { url = '', canGoBack = false, canGoForward = false } = state ?? {};
  const isSecure = /^https:\/\//i.test(url);
  const color = isSecure ? SECURE : INSECURE;
  return (
    <View style={styles.header}>
      <Progress value={progress} />
      <IconButton icon="x" label={strings('close')} onPress={onClose} />
      <IconButton
        icon="arrow-left"
        label={strings('back')}
        disabled={!canGoBack}
        style={!canGoBack && styles.dimmed}
        onPress={onBack}
      />
      <View style={styles.host}>
        {isSecure && <Icon name="lock" size={14} color={color} />}
        <Text numberOfLines={1} color={color} style={styles.name}>
          {hostOf(url)}
        </Text>
      </View>
      <IconButton
        icon="arrow-right"
        label={strings('forward')}
        disabled={!canGoForward}
        style={!canGoForward && styles.dimmed}
        onPress={onForward}
      />
      <IconButton icon="more-horizontal" label={strings('more')} disabled />
    </View>
  );
}

/** Grows from the left behind the buttons, and fades when the page is loaded. */
function Progress({ value }: { value: Animated.Value }) {
  const [width, setWidth] = useState(0);
  const translateX = value.interpolate({
    inputRange: [0, 0.2, 0.5, 1, 2],
    outputRange: [-width, 80 - width, 220 - width, 0, 0],
  });
  const opacity = value.interpolate({ inputRange: [0, 0.1, 1, 2], outputRange: [0, 1, 1, 0] });
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.progress, { opacity, transform: [{ translateX }] }]}
    />
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 45,
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderColor: '#c1c4c7',
    overflow: 'hidden',
  },
  progress: { ...StyleSheet.absoluteFill, backgroundColor: '#f6f7f9' },
  dimmed: { opacity: 0.2 },
  host: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  name: { flexShrink: 1, fontSize: THEME.FONT_H7 },
  waiting: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
});
