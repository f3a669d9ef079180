import { useImperativeHandle, useRef } from 'react';
import { settings } from '@/settings';
import { type PageHandle, WebPage } from '../webPage';
import { LISTEN, PAUSE, playerAddress, useStates } from './player';
import type { HostedVideoProps } from './types';

export type * from './types';

const pageOf = (address: string) => `
  <style>html, body, iframe { width: 100%; height: 100%; margin: 0; border: 0; background: #000 }</style>
  <iframe id="film" src="${address}" allow="autoplay; fullscreen; encrypted-media" allowfullscreen></iframe>
  <script>
    film.onload = () => film.contentWindow.postMessage('${LISTEN}', '*');
    addEventListener('message', ({ data }) => tellApp(String(data)));
  </script>`;

export function HostedVideo({ videoId, label, onChangeState, ref, style }: HostedVideoProps) {
  const page = useRef<PageHandle>(null);
  useImperativeHandle(ref, () => ({
    pause: () => page.current?.run(`film.contentWindow.postMessage('${PAUSE}', '*')`),
  }));
  return (
    <WebPage
      ref={page}
      source={{ html: pageOf(playerAddress(videoId)), origin: settings.videoSite }}
      label={label}
      plays
      scrolls={false}
      onMessage={useStates(onChangeState)}
      style={style}
    />
  );
}
