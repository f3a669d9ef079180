import { put, time, key, dayKey, ref } from './lib.mjs';
import { employees } from './people-data.mjs';
import { classes, classPath } from './classes-data.mjs';
import { file } from './lessons-data.mjs';

// ---- the lecturers' own materials, which they have not given to a class yet
const materials = {
  t001: [
    ['Table of squares · តារាងការេ', '<p>The squares from 1 to 5 as pictures, to hang above your desk.</p>', ['lessons/squares.svg', 'Squares.svg']],
    ['Right triangles to cut out · ត្រីកោណកែងសម្រាប់កាត់', '<p>Cut them out and lay them together. កាត់ រួចផ្គុំចូលគ្នា។</p>', ['lessons/right-triangle.svg', 'Triangles.svg']],
  ],
  t002: [
    ['រូបភាពសម្រាប់ពណ៌នា · Pictures to describe', '<p>ជ្រើសរូបមួយ ហើយសរសេរ 5 ប្រយោគ។</p>', ['samples/photo-library.jpg', 'បណ្ណាល័យ.jpg']],
    ['បញ្ជីពាក្យពិបាក · Words that are hard to spell', '<p>សរសេរពាក្យនីមួយៗពីរដង ហើយបិទមើល។</p>'],
  ],
  t003: [
    ['A leaf in large · ស្លឹកឈើ', '<p>To label: stem, veins and edge.</p>', ['lessons/leaf.svg', 'Leaf.svg']],
    ['Rules of the laboratory · វិន័យបន្ទប់ពិសោធន៍', '<p>Glasses on, hair tied back, and nobody tastes anything.</p>'],
  ],
  t004: [
    ['How to write a paragraph', '<p>An example with notes at its side.</p>', ['samples/homework-way-to-school.docx', 'Example.docx']],
    ['Announcement of the library', '<p>To listen to once more at home.</p>', ['samples/listening-library.mp3', 'Library.mp3']],
  ],
};
for (const [who, list] of Object.entries(materials)) list.forEach(([title, description, attached], i) => {
  const k = `material_${who}_${i + 1}`, made = -40 + i;
  put('lessons', `instructors/${employees[who].key}/course_materials/${k}`, {
    key: k, title, order: i + 1, page_key: key(made, '10:00'), date_key: dayKey(made), point: 0, materialType: { key: 3, text: 'material' }, lessonType: { key: 'material', name: 'Material' },
    description, youtube: false, files: attached ? [file(...attached)] : [], questions: [],
  });
});

// ---- a meeting of today on the school's own service
const c = classes.science_8a, path = classPath('science_8a'), m = 'meeting_science_today';
put('classes', `${path}/link_zoom/${m}`, {
  created_at: time(0, '00:05'), created_by: c.instructor.key, created_byRef: ref(`instructors/${c.instructor.key}`), date_key: dayKey(0), key: m, message: 'អ្នកណាឈឺ អាចចូលរួមពីផ្ទះ · Who is ill joins our experiment from home.', name: null,
  page_key: key(0, '00:05'), scheduleKey: c.key, scheduleRef: ref(path), termKey: c.academicYear.key, meetingId: 8452013377, password: '482913',
});
