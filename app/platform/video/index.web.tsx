import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { VideoProps } from './types';

export type * from './types';

/** Added to the address: browsers on phones show the first picture only when they are sent a little behind it. */
const BEGINNING = '#t=0.05';

export function Video({ address, plays = false, fit = 'contain', ref, ...rest }: VideoProps) {
  const { label, onLeaveFullScreen, onLoad, onError, style } = rest;
  const film = useRef<HTMLVideoElement & { webkitEnterFullscreen?: () => void }>(null);
  const [isOpen, setOpen] = useState(false);

  const leave = useEffectEvent(() => onLeaveFullScreen?.());
  useEffect(() => {
    const element = film.current;
    const close = () => {
      if (document.fullscreenElement === element) return;
      leave();
      setOpen(false);
      if (!plays) element?.pause();
    };
    element?.addEventListener('fullscreenchange', close);
    element?.addEventListener('webkitendfullscreen', close);
    return () => {
      element?.removeEventListener('fullscreenchange', close);
      element?.removeEventListener('webkitendfullscreen', close);
    };
  }, [plays]);

  useImperativeHandle(ref, () => ({
    openFullScreen() {
      const element = film.current;
      if (!element) return;
      setOpen(true);
      // An iPhone can only show films in full screen, by a function of its own.
      if (element.requestFullscreen) element.requestFullscreen().catch((error) => onError?.(error));
      else element.webkitEnterFullscreen?.();
      element.play().catch((error) => onError?.(error));
    },
  }));
  return (
    <View style={[styles.film, style]}>
      <video
        ref={film}
        src={plays ? address : address + BEGINNING}
        preload="metadata"
        autoPlay={plays}
        controls={plays || isOpen}
        playsInline
        aria-label={label}
        aria-hidden={!label}
        onLoadedMetadata={({ currentTarget: { duration } }) => onLoad?.({ duration })}
        onError={({ currentTarget: { error } }) => onError?.(error)}
        style={{ position: 'absolute', width: '100%', height: '100%', objectFit: isOpen ? 'contain' : fit }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ film: { overflow: 'hidden' } });
