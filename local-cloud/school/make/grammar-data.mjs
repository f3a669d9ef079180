import { put } from './lib.mjs';

// The grammar course: chapters, their units, and the pages of each unit.
const course = {
  'Now and every day': {
    'Present simple': [
      ['What we do every day', '<p>We use the <b>present simple</b> for what happens again and again, and for what is always true.</p><ul><li>I <b>walk</b> to school.</li><li>The river <b>flows</b> to the sea.</li></ul><p>With <i>he</i>, <i>she</i> and <i>it</i>, the verb ends in <b>-s</b>.</p><ul><li>She <b>sells</b> mangoes.</li><li>It <b>rains</b> in June.</li></ul>'],
      ['Not every day', '<p>For <b>no</b>, put <b>do not</b> or <b>does not</b> before the verb. The verb then has no <b>-s</b>.</p><ul><li>I <b>do not walk</b> to school. (I don’t walk …)</li><li>She <b>does not sell</b> fish. (She doesn’t sell …)</li></ul><p>Words such as <i>always</i>, <i>often</i> and <i>never</i> stand before the verb: He <b>never</b> eats in the library.</p>'],
    ],
    'Present continuous': [
      ['What we are doing now', '<p>We use <b>am, is, are</b> and the verb with <b>-ing</b> for what happens at this moment.</p><ul><li>I <b>am reading</b> a story.</li><li>The children <b>are singing</b>.</li></ul>'],
      ['Now or every day?', '<p>Look at the time.</p><ul><li><b>Every morning</b> Rachana <b>takes</b> the ferry.</li><li><b>Now</b> she <b>is taking</b> the ferry.</li></ul><p>Some verbs have no form with <b>-ing</b> here: I <b>know</b> him. I <b>like</b> mangoes.</p>'],
    ],
  },
  'Asking questions': {
    'Do and does': [
      ['Yes or no?', '<p>A question begins with <b>do</b> or <b>does</b>.</p><ul><li><b>Do</b> you like music? – Yes, I <b>do</b>.</li><li><b>Does</b> the library open on Sunday? – No, it <b>doesn’t</b>.</li></ul>'],
      ['Am, is, are', '<p>With <b>am, is, are</b> we only change the order.</p><ul><li>The river <b>is</b> calm. → <b>Is</b> the river calm?</li><li>You <b>are</b> from Kampot. → <b>Are</b> you from Kampot?</li></ul>'],
    ],
    'Who, what, where, when': [
      ['Question words', '<ul><li><b>Who</b> asks for a person: <b>Who</b> is your teacher?</li><li><b>What</b> asks for a thing: <b>What</b> do you read?</li><li><b>Where</b> asks for a place: <b>Where</b> does she live?</li><li><b>When</b> asks for a time: <b>When</b> does the bell ring?</li></ul>'],
      ['Who did it?', '<p>When we ask for the person who does something, there is no <b>do</b>.</p><ul><li><b>Who sells</b> the mangoes? – Sreyleak does.</li><li>But: <b>Who do</b> you know at the market? – I know Sreyleak.</li></ul>'],
    ],
  },
};

Object.entries(course).forEach(([chapter, units], c) => {
  const chapterKey = `grammar_chapter_${c + 1}`;
  put('grammar', `grammar_in_use/${chapterKey}`, { key: chapterKey, section: false, name: chapter });
  Object.entries(units).forEach(([unit, pages], u) => {
    const unitKey = `grammar_unit_${c + 1}_${u + 1}`;
    put('grammar', `grammar_in_use/${unitKey}`, { key: unitKey, lessonKey: chapterKey, name: unit });
    pages.forEach(([name, content], p) => put('grammar', `grammar_in_use/${unitKey}/contents/page_${p + 1}`, { key: `page_${p + 1}`, name, content }));
  });
});
