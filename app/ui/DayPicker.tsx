import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { schoolTime } from '@/foundation/schoolTime';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { DateField, isWindow } from '@/platform/dates';
import { BottomSheet, type SheetHandle } from './BottomSheet';
import { Button } from './Button';
import { FieldFrame, typedLetters } from './FieldFrame';

interface Props {
  pickerRef: Ref<Pick<SheetHandle, 'open'>>;
  /** The day at which the picker starts. Without it, today. */
  date?: Date;
  /** The last day that is offered. */
  last?: Date;
  /** Says what the day is for. */
  label: string;
  onPick: (date: Date) => void;
}

/** Lets a person choose a day, in the system's own window or in a sheet with a button. */
export function DayPicker({ pickerRef, date: start, last, label, onPick }: Props) {
  const [now] = useState(schoolTime);
  const date = start ?? now;
  const sheet = useRef<SheetHandle>(null);
  const [isOpen, setOpen] = useState(false);
  const [chosen, setChosen] = useState<Date>();
  useImperativeHandle(pickerRef, () => ({
    open() {
      setOpen(true);
      // A day that was looked at and not confirmed.
      setChosen(undefined);
      sheet.current?.open();
    },
  }));

  if (isWindow) {
    const choose = (day?: Date) => {
      setOpen(false);
      if (day) onPick(day);
    };
    return isOpen && <DateField date={date} last={last} label={label} onChange={choose} />;
  }

  const confirm = () => {
    sheet.current?.close();
    onPick(chosen ?? date);
  };
  return (
    <BottomSheet
      hasButton
      modalRef={sheet}
      label={label}
      height={Platform.OS === 'web' ? 'auto' : 340}
      HeaderComponent={
        <View style={styles.acts}>
          <Button title={strings('cancel')} variant="quiet" onPress={() => sheet.current?.close()} />
          <Button title={strings('confirm')} variant="quiet" onPress={confirm} />
        </View>
      }
    >
      <Frame>
        <DateField
          date={chosen ?? date}
          last={last}
          label={label}
          letters={typedLetters('')}
          onChange={(day) => day && setChosen(day)}
        />
      </Frame>
    </BottomSheet>
  );
}

/** In browsers the day is typed. Phones have wheels, which need no frame. */
function Frame({ children }: { children: ReactNode }) {
  const [focused, setFocused] = useState(false);
  if (Platform.OS !== 'web') return <View style={[styles.field, styles.wheels]}>{children}</View>;
  return (
    <View onFocus={() => setFocused(true)} onBlur={() => setFocused(false)} style={styles.field}>
      <FieldFrame focused={focused}>{children}</FieldFrame>
    </View>
  );
}

const styles = StyleSheet.create({
  acts: { flexDirection: 'row', justifyContent: 'space-between' },
  field: { padding: THEME.BODY_HORIZONTAL },
  wheels: { alignItems: 'center' },
});
