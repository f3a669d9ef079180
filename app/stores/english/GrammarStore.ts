/*
 * Holds the grammar course as three lists, each read on demand for the selection above it.
 * Selecting a chapter or unit remembers it, empties the list below if the selection changed, and
 * navigates, but reads nothing. The matching fetch has to be called separately with the id.
 */
import { makeAutoObservable } from 'mobx';
import type { Identified } from '@/foundation/commonUtils';
import type { GrammarPage, GrammarPart } from '@/foundation/records';
import { grammarRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import { usePageStore } from '../pageStores';
import { readList } from '../base/reads';

type Part = Identified<GrammarPart>;

/** The grammar course: chapters, their units, and the pages of each unit. */
export class GrammarStore {
  chapters: readonly Part[] = [];
  /** The units of the chapter that was opened last. */
  units: readonly Part[] = [];
  /** The pages of the unit that was opened last. */
  grammars: readonly Identified<GrammarPage>[] = [];
  selectedChapter: Part | null = null;
  selectedUnit: Part | null = null;

  // No page reads these
  progress = false;
  progressUnit = false;
  progressGrammar = false;

  constructor() {
    // With `deep: false` only assignments are observed, so the lists have to be replaced, not
    // changed in place.
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  fetchChapters() {
    return loading(this, 'progress', async (isCurrent) => {
      // Chapters and units share one collection. Chapters are found by `section` being false,
      // units by the `lessonKey` of their chapter.
      const chapters = await readList({ ...grammarRef(), where: [['section', '==', false]] });
      if (isCurrent()) this.chapters = chapters;
    });
  }

  onChapterSelected(chapter: Part, navigation: Navigation) {
    // Units of another chapter must not show until the new ones are read. Opening the same chapter
    // again keeps its list.
    if (this.selectedChapter?.id !== chapter.id) this.units = [];
    this.selectedChapter = chapter;
    navigation.navigate('LIST_UNIT_GRAMMAR');
  }

  fetchUnits(chapterId: string) {
    return loading(this, 'progressUnit', async (isCurrent) => {
      const units = await readList({ ...grammarRef(), where: [['lessonKey', '==', chapterId]] });
      if (isCurrent()) this.units = units;
    });
  }

  onUnitSelected(unit: Part, navigation: Navigation) {
    if (this.selectedUnit?.id !== unit.id) this.grammars = [];
    this.selectedUnit = unit;
    navigation.navigate('GRAMMAR');
  }

  fetchGrammars(unitKey: string) {
    return loading(this, 'progressGrammar', async (isCurrent) => {
      const pages = await readList(collectionIn<GrammarPage>(documentIn(grammarRef(), unitKey), 'contents'));
      // An answer that is no longer current is dropped, or it could replace the pages of a unit
      // opened later.
      if (isCurrent()) this.grammars = pages;
    });
  }
}

export const useGrammar = () => usePageStore('grammar', GrammarStore);
