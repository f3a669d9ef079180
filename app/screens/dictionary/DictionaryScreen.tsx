import { useState } from 'react';
import { useDictionary } from '@/stores/english/DictionaryStore';
import { useAppNavigation } from '@/ui/navigation';
import { DictionaryView } from './DictionaryView';

export default function DictionaryScreen() {
  const dictionary = useDictionary();
  const navigation = useAppNavigation();
  const [textSearch, setTextSearch] = useState('');
  return (
    <DictionaryView
      textSearch={textSearch}
      onTextChange={setTextSearch}
      onSearch={() => dictionary.showDefinition(textSearch, navigation)}
      goBack={navigation.goBack}
    />
  );
}
