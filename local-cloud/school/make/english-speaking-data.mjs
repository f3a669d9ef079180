import { url } from './lib.mjs';

// Exercises of the fifth lesson that are said or read. Each: lesson, kind, skill, instruction, content.
const twister = (key, word) => ({ key: `twister_${key}`, word, soundDownloadURL: url(`samples/pronunciation/${word.toLowerCase().replace(/[^a-z]+/g, '-').replace(/-$/, '')}.mp3`) });
const article = [
  'Before the sun is up, the first boats come down the river with fish, lotus and ice.',
  'Each seller has a place, and nobody needs a sign. “Mangoes beside the bell, eggs under the tree,” says Sreyleak. “My grandmother stood here too.”',
  'People at the market talk about prices, but also about everything else. Who wants news should buy a coffee and listen.',
  'At noon the bell rings, the baskets are empty, and the square belongs to the children and their kites.',
];

export const speakingAndReading = [
  [5, 'grammar', 'grammar', 'How much? How many?', { grammar: '<p>We ask <b>how many</b> for things that we can count, and <b>how much</b> for all others.</p><ul><li><b>How many</b> mangoes do you want? – Five, please.</li><li><b>How much</b> rice do you need? – Two kilos.</li></ul><p>For the price, we always ask <b>how much</b>.</p><ul><li><b>How much</b> is this basket? – Twelve thousand riel.</li></ul>' }],
  [5, 'tongue_twister', 'speaking', '<p>Say it slowly, then fast!</p>', { words: [twister('shells', 'She sells seashells by the seashore.'), twister('lorry', 'Red lorry, yellow lorry, red lorry, yellow lorry.')] }],
  [5, 'interesting_article', 'reading', article.map(text => `<p>${text}</p>`).join(''), { youtubeId: 'old-harbour' }],
];
