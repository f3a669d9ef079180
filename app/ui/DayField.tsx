import { useRef } from 'react';
import { toMidDate } from '@/foundation/formatUtils';
import type { SheetHandle } from './BottomSheet';
import { DayPicker } from './DayPicker';
import { PickedField } from './PickedField';

interface Props {
  label: string;
  date?: Date;
  /** The last day that can be sent. */
  last?: Date;
  error?: string | boolean;
  onPick: (date: Date) => void;
  /** Called before the picker opens. It has to call `open`. */
  before?: (open: () => void) => void;
}

/** A row of a form for a date. If there is none yet, the picker starts at today. */
export function DayField({ label, date, last, error, onPick, before = (open) => open() }: Props) {
  const picker = useRef<Pick<SheetHandle, 'open'>>(null);
  return (
    <>
      <PickedField
        label={label}
        value={date && toMidDate(date)}
        error={error}
        isWrong={!!date && !!last && date > last}
        icon="calendar"
        onPress={() => before(() => picker.current?.open())}
      />
      <DayPicker pickerRef={picker} date={date} last={last} label={label} onPick={onPick} />
    </>
  );
}
