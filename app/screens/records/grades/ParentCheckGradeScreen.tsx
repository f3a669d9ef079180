import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { ProgramCard } from '@/views/ProgramCard';
import { MonthlyGradesView } from './MonthlyGradesView';

/** The grades of a parent's child, with a card for each month. */
export default observer(function ParentCheckGradeScreen() {
  const { parent } = useStores();
  const navigation = useAppNavigation();
  // Remembered, since the page below clears the selected child when it closes.
  const [child] = useState(parent.childAccount);
  return (
    <MonthlyGradesView
      person={child ?? {}}
      followed={parent}
      read={parent.fetchGradeSheet}
      onSheet={(sheet) => parent.onSelectedGradeSheet(sheet, navigation)}
      header={
        <ProgramCard
          program={parent.programAcademic}
          onChange={() => navigation.navigate('ADMISSION_PROGRAM', { CHANGED_PROGRAM: parent.changedProgram })}
        />
      }
    />
  );
});
