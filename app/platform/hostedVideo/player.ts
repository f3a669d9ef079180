import { useRef } from 'react';
import { settings } from '@/settings';

/** A page of the video site that holds nothing but the player. */
export const playerAddress = (videoId: string) =>
  `${settings.videoSite}/embed/${encodeURIComponent(videoId)}?autoplay=1&playsinline=1&rel=0&enablejsapi=1`;

/** Message that makes the player report its state. */
export const LISTEN = JSON.stringify({ event: 'listening', id: 'app', channel: 'widget' });

export const PAUSE = JSON.stringify({ event: 'command', func: 'pauseVideo', args: [] });

const STATES: Readonly<Record<string, string>> = {
  '-1': 'unstarted',
  0: 'ended',
  1: 'playing',
  2: 'paused',
  3: 'buffering',
  5: 'cued',
};

function stateIn(message: unknown): string | undefined {
  try {
    const { info } = JSON.parse(String(message)) as { info?: { playerState?: number } | null };
    return STATES[String(info?.playerState)];
  } catch {
    return undefined;
  }
}

/** Reads the player's messages, which repeat themselves, and tells each new state. */
export function useStates(onChange?: (state: string) => void) {
  const last = useRef<string>(undefined);
  return (message: unknown) => {
    const state = stateIn(message);
    if (!state || state === last.current) return;
    last.current = state;
    onChange?.(state);
  };
}
