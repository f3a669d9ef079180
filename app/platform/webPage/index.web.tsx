import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ownPage } from './ownPage';
import type { WebPageProps } from './types';

export type * from './types';

/**
 * What a page in the frame may do. None may replace the app itself. The app's own pages show what other people wrote,
 * so they get no access to the app's data.
 */
const own = 'allow-scripts allow-popups allow-popups-to-escape-sandbox';
const foreign = `${own} allow-same-origin allow-forms allow-downloads`;

export function WebPage({ source, label, scrolls = true, plays = false, isExam, ref, style, ...tell }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [visit, setVisit] = useState(0);
  const url = 'uri' in source ? source.uri : '';
  const page = 'html' in source ? ownPage(`<base target="_blank">${source.html}`) : undefined;
  const report = (loading: boolean) => {
    (loading ? tell.onLoadStart : tell.onLoadEnd)?.();
    tell.onStateChange?.({ url, loading, canGoBack: false, canGoForward: false });
  };

  const start = useEffectEvent(() => report(true));
  useEffect(() => start(), [url, page, visit]);
  const hear = useEffectEvent(({ source: from, data }: MessageEvent) => {
    if (page && from === frame.current?.contentWindow) tell.onMessage?.(String(data));
  });
  useEffect(() => {
    const listener = (message: MessageEvent) => hear(message);
    globalThis.addEventListener('message', listener);
    return () => globalThis.removeEventListener('message', listener);
  }, []);

  useImperativeHandle(ref, () => ({
    goBack() {},
    goForward() {},
    reload: () => setVisit((number) => number + 1),
    run() {},
  }));
  return (
    <View style={[styles.page, style]}>
      <iframe
        key={visit}
        ref={frame}
        title={label}
        {...(page ? { srcDoc: page } : { src: url || undefined })}
        sandbox={page ? own : foreign}
        allow={isExam ? 'camera' : plays ? 'autoplay; fullscreen; encrypted-media; picture-in-picture' : 'fullscreen'}
        scrolling={scrolls ? undefined : 'no'}
        onLoad={() => report(false)}
        style={{ position: 'absolute', width: '100%', height: '100%', border: 0 }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
