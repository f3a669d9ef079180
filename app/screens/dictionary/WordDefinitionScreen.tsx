import { observer } from 'mobx-react-lite';
import { useDictionary } from '@/stores/english/DictionaryStore';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { WordDefinitionView } from './WordDefinitionView';

export default observer(function WordDefinitionScreen() {
  const dictionary = useDictionary();
  const { goBack } = useAppNavigation();
  const reading = useLoad(`word ${dictionary.word}`, dictionary.fetchDefinition);
  return <WordDefinitionView {...reading} data={dictionary.data} goBack={goBack} />;
});
