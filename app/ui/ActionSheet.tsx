import { type Ref, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { ACCENT } from './accent';
import { BottomSheet, type SheetHandle } from './BottomSheet';
import { Text } from './Text';
import { Touchable } from './Touchable';
import { useCombineRef } from './useCombineRef';

interface Entry {
  readonly key: number;
  readonly text: string;
}

interface Props<Choice extends Entry> {
  /** The last entry only closes the sheet. */
  entries: readonly Choice[];
  /** Its name for screen readers. */
  label: string;
  /** What the actions are for, if that is not obvious, such as the name of a person. */
  title?: string;
  /** Called after the sheet has closed, since phones can't open two windows at a time. */
  onChoose: (choice: Choice) => void;
  modalRef: Ref<SheetHandle>;
}

const ROW = 56;

/** A sheet with a few actions to choose from. */
export function ActionSheet<Choice extends Entry>({ entries, label, title, onChoose, modalRef }: Props<Choice>) {
  const sheet = useCombineRef(modalRef);
  const chosen = useRef<Choice>(undefined);
  const cancel = entries.at(-1);

  function finish() {
    const choice = chosen.current;
    chosen.current = undefined;
    if (choice && choice !== cancel) onChoose(choice);
  }

  return (
    <BottomSheet
      hasButton
      modalRef={sheet}
      label={title ? `${label}: ${title}` : label}
      height={title ? 'auto' : entries.length * ROW}
      onClosed={finish}
    >
      {title && (
        <Text kind="heading" level={2} style={styles.title}>
          {title}
        </Text>
      )}
      {entries.map((entry) => (
        <Touchable
          key={entry.key}
          onPress={() => {
            chosen.current = entry;
            sheet.current?.close();
          }}
          style={({ hovered }) => [styles.row, entry === cancel && styles.cancel, hovered && styles.hovered]}
        >
          <Text kind={entry === cancel ? 'strong' : 'body'} color={ACCENT}>
            {entry.text}
          </Text>
        </Touchable>
      ))}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
  title: { padding: 16, textAlign: 'center', borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  cancel: { borderTopWidth: 1, borderColor: THEME.BORDER_COLOR },
  hovered: { backgroundColor: THEME.BACKGROUND },
});
