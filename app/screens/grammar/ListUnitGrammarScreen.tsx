/*
 * Lists the units of the chapter selected in the store and passes a pressed unit back to it with
 * the navigation.
 */
import { observer } from 'mobx-react-lite';
import { useGrammar } from '@/stores/english/GrammarStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { ListUnitGrammarView } from './ListUnitGrammarView';

export default observer(function ListUnitGrammarScreen() {
  const grammar = useGrammar();
  const navigation = useAppNavigation();
  const chapter = grammar.selectedChapter;
  // The chapter's id is part of the name given to useLoad, so the names of two chapters' readings
  // differ.
  const reading = useLoad(`units of ${chapter?.id}`, () => grammar.fetchUnits(chapter?.id ?? ''));
  return (
    <ListUnitGrammarView
      {...reading}
      chapter={chapter}
      unitList={grammar.units}
      onUnit={(unit) => grammar.onUnitSelected(unit, navigation)}
      goBack={navigation.goBack}
    />
  );
});
