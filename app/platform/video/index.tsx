import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { type ComponentRef, useImperativeHandle, useRef, useState } from 'react';
import type { VideoProps } from './types';

export type * from './types';

export function Video({ address, plays = false, fit = 'contain', ref, ...rest }: VideoProps) {
  const { label, onLeaveFullScreen, onLoad, onError, style } = rest;
  const view = useRef<ComponentRef<typeof VideoView>>(null);
  const [isOpen, setOpen] = useState(false);
  const player = useVideoPlayer(address, (created) => {
    // Otherwise the film would stop the music of other apps.
    created.audioMixingMode = 'mixWithOthers';
    if (plays) created.play();
  });
  useEventListener(player, 'sourceLoad', ({ duration }) => onLoad?.({ duration }));
  useEventListener(player, 'statusChange', ({ status, error }) => status === 'error' && onError?.(error));
  useImperativeHandle(ref, () => ({
    openFullScreen() {
      setOpen(true);
      void view.current?.enterFullscreen().then(() => player.play());
    },
  }));
  return (
    <VideoView
      ref={view}
      player={player}
      contentFit={isOpen ? 'contain' : fit}
      nativeControls={plays || isOpen}
      onFullscreenExit={() => {
        onLeaveFullScreen?.();
        if (plays) return;
        setOpen(false);
        player.pause();
      }}
      aria-label={label}
      style={style}
    />
  );
}
