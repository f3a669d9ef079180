import { useEffect, useRef, useState } from 'react';
import { playRecording } from '@/services/playRecording';
import { useWhenCovered } from './navigation';
import { VoiceButton } from './VoiceButton';

interface Props {
  /** The address of the recording. Without one, a press does nothing. */
  url: string;
  /** The name under which the recording is stored on this device. */
  filename: string;
  /** Width and height of the picture. */
  size: number;
  disabled?: boolean;
  /** Gets `false` if the recording did not play to its end. */
  finishedPlaying?: (success: boolean) => void;
}

/** Plays a word's recording once for each press. */
export function SoundButton({ url, filename, size, disabled, finishedPlaying }: Props) {
  const [playing, setPlaying] = useState(false);
  const recordings = useRef(new Set<() => void>());

  function play() {
    const silence = playRecording(url, filename, {
      onStart: () => setPlaying(true),
      onEnd(how) {
        recordings.current.delete(silence);
        setPlaying(false);
        if (how !== 'missing') finishedPlaying?.(how === 'ended');
      },
    });
    recordings.current.add(silence);
  }
  function silenceAll() {
    recordings.current.forEach((silence) => silence());
    recordings.current.clear();
  }
  useWhenCovered(() => {
    silenceAll();
    setPlaying(false);
  });
  useEffect(() => silenceAll, []);
  return <VoiceButton size={size} disabled={disabled || playing} onPlaying={play} />;
}
