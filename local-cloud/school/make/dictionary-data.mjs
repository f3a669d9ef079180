import { put, url } from './lib.mjs';

// What the dictionary service answers: all words that English exercises lead to, and some of their sentences.
const sense = ([definition, example, ...synonyms]) => ({
  definitions: [definition],
  ...(example && { examples: [{ text: example }] }),
  ...(synonyms.length && { synonyms: synonyms.map(text => ({ text })) }),
});
/** Kind of word: senses, each a definition, an example and synonyms. */
function word(text, ipa, respell, kinds, sound) {
  const recorded = sound && { audioFile: url(`samples/pronunciation/${text}.mp3`) };
  const lexicalEntries = Object.entries(kinds).map(([kind, senses]) => ({
    text: text.replaceAll(' ', '_'),
    lexicalCategory: { id: kind.toLowerCase(), text: kind },
    pronunciations: [{ phoneticNotation: 'respell', phoneticSpelling: respell }, { phoneticNotation: 'IPA', phoneticSpelling: ipa, ...recorded }],
    entries: [{ senses: senses.map(sense) }],
  }));
  put('dictionary', `dictionary/${text}`, { id: text, results: [{ id: text, language: 'en-us', lexicalEntries }] });
}

word('library', 'ˈlaɪbrəri', 'lahy-brer-ee', { Noun: [['a building or room with books that people may read or borrow', 'the library is open from half past seven', 'reading room'], ['a collection of books, films or music', 'she has a small library of songs']] }, true);
word('teacher', 'ˈtiːtʃə', 'tee-cher', { Noun: [['a person whose work is to help others learn', 'our teacher measured the flagpole with us', 'instructor']] }, true);
word('notebook', 'ˈnəʊtbʊk', 'noht-book', { Noun: [['a small book with empty pages for writing', 'he draws ferries in his notebook', 'exercise book'], ['a light computer that one can carry']] }, true);
word('window', 'ˈwɪndəʊ', 'win-doh', { Noun: [['an opening in a wall, usually with glass, that lets in light and air', 'may I open the window?'], ['a part of a screen that shows one program', 'close all windows before you go'], ['a short time in which something can be done', 'there is a window between two lessons', 'chance', 'opening']] }, true);
word('rainbow', 'ˈreɪnbəʊ', 'reyn-boh', { Noun: [['an arch of seven colours in the sky, seen when the sun shines through rain', 'we saw a rainbow over the river']] }, true);
word('river', 'ˈrɪvə', 'riv-er', { Noun: [['a wide stream of water that flows to a lake or the sea', 'the river is wide and calm', 'stream']] }, true);
word('story', 'ˈstɔːri', 'stawr-ee', { Noun: [['a telling of things that happened, true or invented', 'we read a story every evening', 'tale'], ['a report in a newspaper', 'the story was on the first page']] }, true);
word('tale', 'teɪl', 'teyl', { Noun: [['a story, often one that is told from memory', 'grandmother knows a tale for every night', 'story']] });
word('stream', 'striːm', 'streem', { Noun: [['a small, narrow river', 'we crossed the stream on stones']], Verb: [['to flow without a stop', 'people streamed into the schoolyard', 'flow', 'pour']] });
word('instructor', 'ɪnˈstrʌktə', 'in-struhk-ter', { Noun: [['a person who teaches something that needs practice', 'the swimming instructor jumped in first', 'teacher']] });
word('reading room', 'ˈriːdɪŋ ruːm', 'ree-ding room', { Noun: [['a quiet room, as in a library, where people read', 'nobody eats in the reading room']] });
word('exercise book', 'ˈɛksəsaɪz bʊk', 'ek-ser-sahyz book', { Noun: [['a thin book in which students write their school work', 'the exercise books lie on the desk', 'notebook']] });
word('calm', 'kɑːm', 'kahm', { Adjective: [['quiet, without wind or waves', 'the river is calm this morning', 'still', 'peaceful'], ['not excited or afraid', 'the captain stayed calm']], Noun: [['a time without noise, wind or trouble', 'they enjoyed the calm after the storm', 'peace']], Verb: [['to make somebody or something quiet', 'a song calmed the baby', 'soothe']] });
word('walk', 'wɔːk', 'wawk', { Verb: [['to move on foot, one step after the other', 'I walk to school with my sister', 'stroll']], Noun: [['a way that one goes on foot', 'it is a short walk to the pier']] });
