import { useRef } from 'react';
import { toMidDate } from '@/foundation/formatUtils';
import type { SheetHandle } from './BottomSheet';
import { DayPicker } from './DayPicker';
import { PickedField } from './PickedField';

interface Props {
  label: string;
  date?: Date;
  onPick: (date: Date) => void;
  /** Called before the picker opens. It has to call `open`. */
  before?: (open: () => void) => void;
}

/** A row of a form for a date. If there is none yet, the picker starts at today. */
export function DayField({ label, date, onPick, before = (open) => open() }: Props) {
  const picker = useRef<Pick<SheetHandle, 'open'>>(null);
  return (
    <>
      <PickedField
        label={label}
        value={date && toMidDate(date)}
        icon="calendar"
        onPress={() => before(() => picker.current?.open())}
      />
      <DayPicker pickerRef={picker} date={date} label={label} onPick={onPick} />
    </>
  );
}
