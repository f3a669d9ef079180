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

/** A recording is kept where players look for it under its name, also once it was sent. */
async function noteOf({ uri, size }: Recording, filename: string): Promise<Note> {
  const kept = await keepSound(uri, filename).catch((error) => logFailure('recording', error));
  return { uri: kept ?? uri, filename, fileSize: size, type: 'audio', fileType: 'acc' };
}

/** Records the voice note of a post, which has one at most. */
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
        // Better the former one than none.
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

  /** Ends a recording that runs, and waits for the note. */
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
