import { useEffect, useRef, useState } from 'react';
import { pageKeyMS } from '@/foundation/commonUtils';
import { keepSound } from '@/services/fileCache';
import { logFailure } from '@/foundation/log';
import type { PickedAttachment } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { recorder, type Recording } from '@/platform/recorder';
import { useIsMounted } from '@/ui/useIsMounted';

type Note = PickedAttachment | null;

/** Stores a recording under its name, where players look for it, so that it need not be downloaded later. */
async function noteOf({ uri, size }: Recording, filename: string): Promise<Note> {
  const kept = await keepSound(uri, filename).catch((error) => logFailure('recording', error));
  return { uri: kept ?? uri, filename, fileSize: size, type: 'audio', fileType: 'acc' };
}

/** Records the voice note of a post. A new one replaces the former. */
export function useVoiceNote(note: Note, setNote: (note: Note) => void) {
  const [isRecording, setIsRecording] = useState(false);
  const [recordSecs, setRecordSecs] = useState(0);
  const isOpen = useIsMounted();
  const running = useRef<{ stop: () => void; whole: Promise<void> }>(undefined);

  useEffect(() => {
    void recorder.askPermission();
    return () => running.current?.stop();
  }, []);

  async function record() {
    if ((await recorder.askPermission()) === 'denied') return alert(strings('microphoneRefused'));
    const { finished, stop } = await recorder.start((seconds) => setRecordSecs(Math.trunc(seconds)));
    const filename = `${pageKeyMS()}.aac`;
    const whole = finished
      .then((recording) => noteOf(recording, filename))
      .catch((error) => {
        logFailure('recording', error);
        // The former note stays if the new one failed.
        return note;
      })
      .then((made) => {
        running.current = undefined;
        setIsRecording(false);
        setNote(made);
      });
    running.current = { stop, whole };
    setNote(null);
    setRecordSecs(0);
    setIsRecording(true);
    if (!isOpen.current) stop();
  }

  const start = () =>
    record().catch((error) => {
      logFailure('microphone', error);
      alert(strings('microphoneRefused'));
    });

  /** Ends a running recording and waits for the note. */
  async function finish() {
    running.current?.stop();
    await running.current?.whole;
  }

  function onMicrophone() {
    if (running.current) return finish();
    if (!note) return start();
    alert('Orvanta International School', strings('youAlreadyHaveTheVoiceSavedDoYouWantToDoTtAgain'), [
      { text: strings('no'), style: 'cancel' },
      { text: strings('doAgain'), onPress: () => void start() },
    ]);
  }

  return { isRecording, recordSecs, finish, onMicrophone };
}
