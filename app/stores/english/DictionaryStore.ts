import { makeAutoObservable } from 'mobx';
import type { DictionaryEntry } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { dictionaryRef } from '@/services/dictionary';
import { loading } from '../base/actions';
import { usePageStore } from '../pageStores';

/** Looks up English words. */
export class DictionaryStore {
  /** The word as it was typed or touched. */
  word: string | null = null;
  data: DictionaryEntry | null = null;

  // No page reads this
  loading = false;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  showDefinition(word: string, navigation: Navigation) {
    this.word = word;
    this.data = null;
    navigation.navigate('WORD_DEFINITION');
  }

  /** Fails when the dictionary can't be reached. For a word that it does not know, there is no entry. */
  fetchDefinition() {
    return loading(this, 'loading', async (isCurrent) => {
      const answer = await dictionaryRef(this.word ?? '');
      if (isCurrent()) this.data = answer?.results[0] ?? null;
    });
  }
}

export const useDictionary = () => usePageStore('dictionary', DictionaryStore);
