import { useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { type AlertButton, alertQueue, type OpenAlert } from '@/platform/alerts';
import { Button } from './Button';
import { Dialog } from './Dialog';
import { Scroller } from './Scroller';
import { Text } from './Text';

/**
 * Draws alerts where the system has none of its own, one after the other. It stands once in the app, above all pages.
 */
export function AlertHost() {
  const open = useSyncExternalStore(alertQueue.subscribe, alertQueue.current, alertQueue.current);
  return open ? <Alert key={open.id} alert={open} /> : null;
}

function Alert({ alert }: { alert: OpenAlert }) {
  const { title, text, cancelable } = alert;
  const buttons = alert.buttons.length ? alert.buttons : [{ text: strings('ok') }];
  const dismiss = cancelable ? () => alertQueue.close(alert) : undefined;
  const inRow = buttons.length < 3 && buttons.every((button) => button.text.length < 14);
  return (
    <Dialog hasButton label={[title, text].join('\n').trim()} onClose={dismiss} style={styles.dialog}>
      <Scroller covered={0} contentContainerStyle={styles.texts}>
        <Text kind="title" style={styles.title}>
          {title}
        </Text>
        {text ? <Text style={styles.text}>{text}</Text> : null}
      </Scroller>
      <View style={[styles.buttons, inRow && styles.row]}>
        {buttons.map((button, index) => (
          <Button
            key={index}
            title={button.text}
            variant={variantOf(button, index === buttons.length - 1)}
            onPress={() => alertQueue.close(alert, button)}
            style={inRow && styles.share}
          />
        ))}
      </View>
    </Dialog>
  );
}

function variantOf({ style }: AlertButton, isLast: boolean) {
  if (style === 'destructive') return 'danger';
  return isLast && style !== 'cancel' ? 'main' : 'second';
}

const styles = StyleSheet.create({
  dialog: { gap: 22 },
  texts: { gap: 8, paddingBottom: 0 },
  title: { fontSize: THEME.FONT_H5, textAlign: 'center' },
  text: { color: THEME.SUB_TEXT, textAlign: 'center' },
  buttons: { gap: 10 },
  row: { flexDirection: 'row' },
  share: { flex: 1, paddingHorizontal: 10 },
});
