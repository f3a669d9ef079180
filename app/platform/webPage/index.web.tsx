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

type State = 'asking' | 'away' | 'loading' | 'there';

/**
 * How far the page is. A frame does not tell that it failed: it shows a page of the browser, and counts as loaded. If
 * `asks` is set, the site is therefore asked first whether it answers.
 */
function useArrival(url: string, visit: number, asks: boolean) {
  const turn = `${visit} ${url}`;
  const [latest, setLatest] = useState<{ turn: string; state: State }>();
  const state = latest?.turn === turn ? latest.state : asks ? 'asking' : 'loading';
  useEffect(() => {
    if (state !== 'asking') return;
    let isWanted = true;
    const hear = (answer: State) => () => isWanted && setLatest({ turn, state: answer });
    const address = url.replace(/[?#].*/, '');
    fetch(address, { method: 'HEAD', mode: 'no-cors', cache: 'no-store' }).then(hear('loading'), hear('away'));
    return () => {
      isWanted = false;
    };
  }, [state, turn, url]);
  return { turn, state, arrive: () => setLatest({ turn, state: 'there' }) };
}

export function WebPage({ source, label, scrolls = true, plays = false, isExam, ref, style, ...tell }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [visit, setVisit] = useState(0);
  const url = 'uri' in source ? source.uri : '';
  const page = 'html' in source ? ownPage(`<base target="_blank">${source.html}`) : undefined;
  const { failure, loader } = tell;
  const { turn, state, arrive } = useArrival(url, visit, !!failure && !!url);
  const report = (loading: boolean) => {
    (loading ? tell.onLoadStart : tell.onLoadEnd)?.();
    tell.onStateChange?.({ url, loading, canGoBack: false, canGoForward: false });
  };

  const start = useEffectEvent(() => report(true));
  useEffect(() => start(), [turn, page]);
  const isAway = state === 'away';
  const fail = useEffectEvent(() => report(false));
  useEffect(() => {
    if (isAway) fail();
  }, [isAway]);
  const hear = useEffectEvent(({ source: from, data }: MessageEvent) => {
    if (page && from === frame.current?.contentWindow) tell.onMessage?.(String(data));
  });
  useEffect(() => {
    const listener = (message: MessageEvent) => hear(message);
    globalThis.addEventListener('message', listener);
    return () => globalThis.removeEventListener('message', listener);
  }, []);

  const reload = () => setVisit((number) => number + 1);
  useImperativeHandle(ref, () => ({ goBack() {}, goForward() {}, reload, run() {} }));
  return (
    <View style={[styles.page, style]}>
      {(state === 'loading' || state === 'there') && (
        <iframe
          key={visit}
          ref={frame}
          title={label}
          {...(page ? { srcDoc: page } : { src: url || undefined })}
          sandbox={page ? own : foreign}
          allow={isExam ? 'camera' : plays ? 'autoplay; fullscreen; encrypted-media; picture-in-picture' : 'fullscreen'}
          scrolling={scrolls ? undefined : 'no'}
          onLoad={() => {
            arrive();
            report(false);
          }}
          style={{ position: 'absolute', width: '100%', height: '100%', border: 0 }}
        />
      )}
      {isAway ? failure?.(reload) : state !== 'there' && loader}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
