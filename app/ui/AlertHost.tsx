import { useSyncExternalStore } from 'react';
import { Modal, ScrollView, StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { type AlertButton, alertQueue, type OpenAlert } from '@/platform/alerts';
import { Button } from './Button';
import { Text } from './Text';

/** Draws the alerts where the system has none of its own, one after the other. The app has one, above all pages. */
export function AlertHost() {
  const open = useSyncExternalStore(alertQueue.subscribe, alertQueue.current, alertQueue.current);
  return open ? <Dialog key={open.id} alert={open} /> : null;
}

function Dialog({ alert }: { alert: OpenAlert }) {
  const { title, text, cancelable } = alert;
  const buttons = alert.buttons.length ? alert.buttons : [{ text: strings('ok') }];
  const dismiss = () => {
    if (cancelable) alertQueue.close(alert);
  };
  const inRow = buttons.length < 3 && buttons.every((button) => button.text.length < 14);
  return (
    <Modal transparent animationType="fade" onRequestClose={dismiss} aria-label={[title, text].join('\n').trim()}>
      <View style={styles.window}>
        <View onStartShouldSetResponder={() => true} onResponderRelease={dismiss} style={styles.shade} />
        <View style={styles.dialog}>
          <ScrollView contentContainerStyle={styles.texts}>
            <Text kind="title" style={styles.title}>
              {title}
            </Text>
            {text ? <Text style={styles.text}>{text}</Text> : null}
          </ScrollView>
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
        </View>
      </View>
    </Modal>
  );
}

function variantOf({ style }: AlertButton, isLast: boolean) {
  if (style === 'destructive') return 'danger';
  return isLast && style !== 'cancel' ? 'main' : 'second';
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(32,33,54,.42)' },
  dialog: {
    width: '100%',
    maxWidth: 380,
    maxHeight: '100%',
    padding: 22,
    gap: 22,
    borderRadius: 22,
    backgroundColor: THEME.WHITE,
    boxShadow: '0 18px 60px rgba(32,33,54,.28)',
  },
  texts: { gap: 8 },
  title: { fontSize: THEME.FONT_H5, textAlign: 'center' },
  text: { color: THEME.SUB_TEXT, textAlign: 'center' },
  buttons: { gap: 10 },
  row: { flexDirection: 'row' },
  share: { flex: 1, paddingHorizontal: 10 },
});
