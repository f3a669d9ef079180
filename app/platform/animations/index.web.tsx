import type { DotLottie } from '@lottiefiles/dotlottie-web';
import engineFile from '@lottiefiles/dotlottie-web/dist/dotlottie-player.wasm';
import { useEffect, useRef } from 'react';
import { fetchOwn } from '../version';
import type { LoadPlayer, PlayerProps } from './types';

export type * from './types';

/** A player that is destroyed before its engine is loaded would start all the same, and never stop. */
const letGo = (player: DotLottie) =>
  player.isReady ? player.destroy() : player.addEventListener('ready', () => player.destroy());

const playerFor = (Engine: typeof DotLottie) =>
  function Player({ data, loop, speed, fit, shown }: PlayerProps) {
    const canvas = useRef<HTMLCanvasElement>(null);
    useEffect(() => {
      if (!canvas.current) return;
      const player = new Engine({
        canvas: canvas.current,
        data: JSON.stringify(data),
        loop,
        speed,
        layout: { fit },
        autoplay: shown === 'motion',
        renderConfig: { autoResize: true },
      });
      if (shown === 'last') player.addEventListener('load', () => player.setFrame(player.totalFrames - 1));
      return () => letGo(player);
    }, [data, loop, speed, fit, shown]);
    return <canvas ref={canvas} style={{ position: 'absolute', width: '100%', height: '100%' }} />;
  };

async function load() {
  const [{ DotLottie }, engine] = await Promise.all([import('@lottiefiles/dotlottie-web'), fetchOwn(engineFile)]);
  // If the engine could not be fetched from its address, the library would turn to its makers' server. A blob can't
  // fail.
  DotLottie.setWasmUrl(URL.createObjectURL(await engine.blob()));
  return playerFor(DotLottie);
}

let loading: ReturnType<LoadPlayer> | undefined;

export const loadPlayer: LoadPlayer = () => {
  loading ??= load().catch((error) => {
    loading = undefined;
    throw error;
  });
  return loading;
};
