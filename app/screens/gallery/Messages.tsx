/*
 * Renders a language dialog, a button that raises a notification, and a column of cards with
 * empty, inactive, offline and failed notices, all from fixed inputs. The dialog's open flag is
 * the one piece of state, and it lives in a small component of its own, so opening the dialog
 * re-renders that component and leaves the cards alone.
 */
import { LottieAnimations } from '@/foundation/animations';
import { IMAGES } from '@/foundation/images';
import { strings, translator } from '@/foundation/translator';
import { notifications } from '@/platform/notifications';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { EmptyState } from '@/ui/EmptyState';
import { InactiveContentNotice } from '@/ui/InactiveContentNotice';
import { Message } from '@/ui/Message';
import { LanguageChooser } from '@/views/LanguageChooser';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

/**
 * The chooser is controlled from here: `open` goes down and both callbacks write it back.
 * `setOpen` is passed as it is, so the value the chooser reports becomes the flag. The other
 * callback ignores the picked language and just closes the dialog.
 */
function OpensDialog() {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Button title="Dialog" onPress={() => setOpen(true)} />
      <LanguageChooser
        isShowModalLanguage={open}
        language={translator.locale}
        onOpenChooseLanguage={setOpen}
        onChooseLanguage={() => setOpen(false)}
      />
    </>
  );
}

/**
 * The offline retry returns a promise that settles after 1500 ms, while the failed retry returns
 * undefined at once, so `Message` gets both a slow and an immediate handler.
 */
export const Messages = () => (
  <>
    <OpensDialog />
    <Button
      title="Notification"
      variant="second"
      onPress={() => notifications.show({ title: 'Science Fair', body: 'Bring your family!', data: {} })}
    />
    <Card style={styles.middle}>
      <EmptyState />
    </Card>
    <Card style={styles.middle}>
      <EmptyState lottie={LottieAnimations.LOADING_TESTING} title="This event is empty" note="ពុំមានគណនីសិស្ស" />
    </Card>
    <Card style={styles.middle}>
      <InactiveContentNotice />
    </Card>
    <Card style={styles.middle}>
      <Message kind="offline" onRetry={() => new Promise((done) => setTimeout(done, 1500))} />
    </Card>
    <Card style={styles.middle}>
      <Message kind="failed" onRetry={() => {}} />
    </Card>
    <Card style={styles.middle}>
      <Message note={strings('ShareLessonsClassmates')} />
    </Card>
    <Card style={styles.middle}>
      <Message picture={IMAGES.WORDNOTFOUND} text={strings('thisBookIsEmpty')} note={strings('searchBookMemo')} />
    </Card>
  </>
);

const styles = StyleSheet.create({ middle: { justifyContent: 'center' } });
