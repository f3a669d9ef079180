/*
 * Connects the chapter list to the grammar store. Opening the screen loads the chapters through
 * useLoad, and a pressed chapter goes to the store together with the navigation, so that the store
 * can go on from there.
 */
import { observer } from 'mobx-react-lite';
import { useGrammar } from '@/stores/english/GrammarStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { GrammarInUseView } from './GrammarInUseView';

export default observer(function GrammarInUseScreen() {
  const grammar = useGrammar();
  const navigation = useAppNavigation();
  const reading = useLoad('grammar course', grammar.fetchChapters);
  return (
    <GrammarInUseView
      {...reading}
      chapters={grammar.chapters}
      onChapter={(chapter) => grammar.onChapterSelected(chapter, navigation)}
      goBack={navigation.goBack}
    />
  );
});
