import { useRef } from 'react';
import { textIn } from '@/foundation/formatUtils';
import type { Gender } from '@/foundation/records';
import { GenderList } from '@/foundation/tables/testingTables';
import { type Language, strings } from '@/foundation/translator';
import { ActionSheet } from '@/ui/ActionSheet';
import type { SheetHandle } from '@/ui/BottomSheet';
import { PickedField } from '@/ui/PickedField';

interface Props {
  language: Language;
  value: Gender;
  onPick: (gender: Gender) => void;
}

export function GenderField({ language, value, onPick }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const label = strings('gender');
  const entries = GenderList.map((gender) => ({ key: gender.key, text: textIn(language, gender), gender }));
  return (
    <>
      <PickedField label={label} value={textIn(language, value)} onPress={() => sheet.current?.open()} />
      <ActionSheet modalRef={sheet} label={label} entries={entries} onChoose={({ gender }) => onPick(gender)} />
    </>
  );
}
