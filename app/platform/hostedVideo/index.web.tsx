import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { LISTEN, PAUSE, playerAddress, useStates } from './player';
import type { HostedVideoProps } from './types';

export type * from './types';

export function HostedVideo({ videoId, label, onChangeState, ref, style }: HostedVideoProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const hear = useStates(onChangeState);
  const receive = useEffectEvent(({ source, data }: MessageEvent) => {
    if (source === frame.current?.contentWindow) hear(data);
  });
  useEffect(() => {
    const listener = (message: MessageEvent) => receive(message);
    globalThis.addEventListener('message', listener);
    return () => globalThis.removeEventListener('message', listener);
  }, []);
  const ask = (message: string) => frame.current?.contentWindow?.postMessage(message, '*');
  useImperativeHandle(ref, () => ({ pause: () => ask(PAUSE) }));
  return (
    <View style={style}>
      <iframe
        ref={frame}
        title={label}
        src={playerAddress(videoId)}
        allow="autoplay; fullscreen; encrypted-media; picture-in-picture"
        sandbox="allow-scripts allow-same-origin allow-popups allow-popups-to-escape-sandbox allow-presentation"
        onLoad={() => ask(LISTEN)}
        style={{ position: 'absolute', width: '100%', height: '100%', border: 0 }}
      />
    </View>
  );
}
