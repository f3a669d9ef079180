/*
 * Walks through the grammar course from chapters to units to pages, and checks after each read
 * what the store holds. Selecting only navigates, so each list is fetched by its own call.
 */
import { GrammarStore } from './GrammarStore';
import { createNavigation, put } from '../testKit';

test('the course has its chapters, each chapter its units, and each unit its pages in their order', async () => {
  // Chapters and pages are put in reverse, so the expected order cannot come from the order of
  // writing. Page "Other" belongs to `u2` and must not appear among the pages of `u1`.
  await put({
    'grammar_in_use/b': { key: 'b', section: false, name: 'Questions' },
    'grammar_in_use/a': { key: 'a', section: false, name: 'Tenses' },
    'grammar_in_use/u1': { key: 'u1', lessonKey: 'a', name: 'Present simple' },
    'grammar_in_use/u2': { key: 'u2', lessonKey: 'a', name: 'Present continuous' },
    'grammar_in_use/u1/contents/2': { name: 'Second' },
    'grammar_in_use/u1/contents/1': { name: 'First' },
    'grammar_in_use/u2/contents/1': { name: 'Other' },
  });
  const grammar = new GrammarStore();
  const navigation = createNavigation();
  await grammar.fetchChapters();
  expect(grammar.chapters.map(({ name }) => name)).toEqual(['Tenses', 'Questions']);
  grammar.onChapterSelected(grammar.chapters[0]!, navigation);
  await grammar.fetchUnits('a');
  expect(grammar.units.map(({ id }) => id)).toEqual(['u1', 'u2']);

  grammar.onUnitSelected(grammar.units[0]!, navigation);
  await grammar.fetchGrammars('u1');
  expect(grammar.grammars.map(({ name }) => name)).toEqual(['First', 'Second']);
  expect(navigation.opened).toEqual(['LIST_UNIT_GRAMMAR', 'GRAMMAR']);
});
