import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { type PageHandle, type PageState, WebPage } from '@/platform/webPage';
import { ACCENT } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { Message } from '@/ui/Message';
import { Text } from '@/ui/Text';
import { WebPageFrame } from '@/ui/WebPageFrame';

interface Props {
  /** Null for a link that is not a web page. */
  address: string | null;
  name?: string;
  onClose: () => void;
  onShare: () => unknown;
  /** For pages that refuse to be shown within the app. */
  onOpenOutside?: () => unknown;
}

export function InstitutionWebView({ address, name, onClose, onShare, onOpenOutside }: Props) {
  const page = useRef<PageHandle>(null);
  const [loading, setLoading] = useState(address !== null);
  const [progress, setProgress] = useState(0);
  const [{ url, canGoBack, canGoForward }, setState] = useState<Partial<PageState>>({});
  return (
    <WebPageFrame>
      <View style={[styles.bar, styles.top, loading && styles.bare]}>
        <IconButton icon="x" label={strings('close')} onPress={onClose} />
        <View style={styles.middle}>
          <IconButton
            icon="chevron-left"
            label={strings('back')}
            disabled={!canGoBack}
            onPress={() => page.current?.goBack()}
          />
          <View style={styles.title}>
            <Text kind="strong" numberOfLines={1}>
              {name}
            </Text>
            <Text kind="note" numberOfLines={1}>
              {url}
            </Text>
          </View>
          <IconButton
            icon="chevron-right"
            label={strings('forward')}
            disabled={!canGoForward}
            onPress={() => page.current?.goForward()}
          />
        </View>
        <IconButton icon="rotate-cw" label={strings('refresh')} size={20} onPress={() => page.current?.reload()} />
      </View>
      <View style={styles.line}>
        {loading && (
          <View
            accessible
            role="progressbar"
            aria-label={strings('loading')}
            style={[styles.progress, { flex: progress }]}
          />
        )}
      </View>
      {address === null ? (
        <View style={styles.content}>
          <Message kind="failed" />
        </View>
      ) : (
        <WebPage
          ref={page}
          source={{ uri: address }}
          label={name ?? address}
          onLoadProgress={setProgress}
          onLoadEnd={() => setLoading(false)}
          onStateChange={setState}
          style={styles.content}
        />
      )}
      <View style={[styles.bar, styles.bottom]}>
        <IconButton icon="share" label={strings('share')} onPress={onShare} />
        {onOpenOutside && <IconButton icon="external-link" label={strings('openOutside')} onPress={onOpenOutside} />}
      </View>
    </WebPageFrame>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 6, borderColor: THEME.BORDER_COLOR },
  top: { minHeight: 56, paddingVertical: 4, borderBottomWidth: 1 },
  bare: { borderColor: THEME.WHITE },
  middle: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  title: { flexShrink: 1, alignItems: 'center' },
  line: { flexDirection: 'row', height: 1 },
  progress: { backgroundColor: ACCENT },
  content: { flex: 1, justifyContent: 'center' },
  bottom: { justifyContent: 'center', gap: 24, paddingVertical: 4, borderTopWidth: 1 },
});
