/*
 * Shows the pages of the unit selected in the grammar store and keeps the number of the visible
 * page in local state. Both swiping and the button for the next page end in setPage.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useGrammar } from '@/stores/english/GrammarStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { GrammarView } from './GrammarView';

export default observer(function GrammarScreen() {
  const grammar = useGrammar();
  const { goBack } = useAppNavigation();
  // Counts from 0. Going on stops at the last index: with 3 pages, page 2 stays 2, as min(3, 2).
  const [page, setPage] = useState(0);
  const unit = grammar.selectedUnit;
  const reading = useLoad(`grammar of ${unit?.key}`, () => grammar.fetchGrammars(unit?.key ?? ''));
  return (
    <GrammarView
      {...reading}
      selectedUnit={unit}
      grammars={grammar.grammars}
      currentPage={page}
      onPageSelected={setPage}
      onNext={() => setPage((shown) => Math.min(shown + 1, grammar.grammars.length - 1))}
      goBack={goBack}
    />
  );
});
