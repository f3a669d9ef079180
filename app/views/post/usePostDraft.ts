import { useRef, useState } from 'react';
import type { Draft, PickedAttachment, SendResult } from '@/foundation/records';
import { attachmentsOf, choosePhotos, chooseVideo, photograph } from '../pickFiles';
import { useVoiceNote } from './useVoiceNote';

type Files = readonly PickedAttachment[];

/** In the order in which they are sent. */
const KINDS = ['image', 'video', 'audio'] as const;
type Kind = (typeof KINDS)[number];
const ofKind = (files: Files, kind: Kind): Files => files.filter(({ type }) => type === kind);

/** The post that is being written. `first` is one that could not be sent earlier. */
export function usePostDraft(first: Draft = { text: '', files: [] }) {
  const [{ text, files }, setDraft] = useState(first);
  const [result, setResult] = useState<SendResult>();
  const latest = useRef(first);
  /** Large photos take a moment until they are made small. */
  const picking = useRef<Promise<void>>(undefined);

  function change(changes: Partial<Draft>) {
    latest.current = { ...latest.current, ...changes };
    setDraft(latest.current);
  }

  /** New ones take the place of those before. */
  const replace = (kind: Kind, added: Files) =>
    change({ files: KINDS.flatMap((each) => (each === kind ? added : ofKind(latest.current.files, each))) });
  const [recordedVoice = null] = ofKind(files, 'audio');
  const { finish, ...voice } = useVoiceNote(recordedVoice, (note) => replace('audio', note ? [note] : []));

  function pick(kind: 'image' | 'video', choosing: ReturnType<typeof choosePhotos>) {
    const others = latest.current.files.filter(({ type }) => type !== kind);
    picking.current = choosing.then((chosen) => {
      if (chosen.length) replace(kind, attachmentsOf(kind, chosen, others));
    });
    return picking.current;
  }

  /** What there is to post. A recording that runs ends here. Nothing when there is neither a word nor a file. */
  async function take(): Promise<Draft | null> {
    await Promise.all([picking.current, finish()]);
    const taken = latest.current;
    return taken.text.trim() || taken.files.length ? taken : null;
  }

  /** Leaves what did not go out and what was written since. Gives that too, if there is any. */
  function keepRest(sent: Draft, outcome: SendResult): Draft | null {
    setResult(outcome);
    if (!outcome.sent) return latest.current;
    const written = latest.current.text;
    const rest = {
      text: (written.startsWith(sent.text) ? written.slice(sent.text.length) : written).trimStart(),
      files: sent.files.filter(({ filename }) => outcome.failedFiles.includes(filename)),
    };
    change(rest);
    return rest.text || rest.files.length ? rest : null;
  }

  return {
    discussion: text,
    setDiscussion: (written: string) => change({ text: written }),
    selectedPhotos: ofKind(files, 'image'),
    selectedVideo: ofKind(files, 'video'),
    recordedVoice,
    result,
    ...voice,
    onCamera: () => pick('image', photograph()),
    onPhoto: () => pick('image', choosePhotos()),
    onVideo: () => pick('video', chooseVideo()),
    onRemove: (file: PickedAttachment) => change({ files: latest.current.files.filter((other) => other !== file) }),
    take,
    keepRest,
  };
}

export type PostDraft = ReturnType<typeof usePostDraft>;
