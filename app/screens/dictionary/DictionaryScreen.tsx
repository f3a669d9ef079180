import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { useDictionary } from '@/stores/english/DictionaryStore';
import { useAppNavigation } from '@/ui/navigation';
import { DictionaryView } from './DictionaryView';

export default function DictionaryScreen() {
  const dictionary = useDictionary();
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<Routes, 'DICTIONARY'>>();
  const [textSearch, setTextSearch] = useState('');
  return (
    <DictionaryView
      textSearch={textSearch}
      dark={params?.dark}
      onTextChange={setTextSearch}
      onSearch={() => dictionary.showDefinition(textSearch, navigation)}
      goBack={navigation.goBack}
    />
  );
}
