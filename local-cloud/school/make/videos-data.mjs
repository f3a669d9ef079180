import { key, put, ref, store, time, url } from './lib.mjs';

// ---- the school's teaching videos. The keys of the first grade and of the subjects stand in the app.
const K12 = '0V7j04VwkUVSKmQmfTrO';
const ENGLISH = 'grade_english_academy', SATURDAY = 'grade_saturday_clubs';
const grade = (k, n, name) => put('videos', `${store}/school_grades/${k}`, { key: k, page_key: key(-400 + n), name });
grade(K12, 1, 'Grade 1 to 12 · ថ្នាក់ទី 1 ដល់ទី 12');
grade(ENGLISH, 2, 'English Academy · ថ្នាក់ភាសាអង់គ្លេស');
grade(SATURDAY, 3, 'Saturday Clubs · ក្លឹបថ្ងៃសៅរ៍');

const subjects = { math: '5ihDrgpuV6ds5VgL6ewg', physics: 'xYe5UVeDtkGqcKjtTvWv', chemistry: 'zCGd25nqAYp8wWgl46OF', khmer: 'UrZsMNT9lKuu9xqHbtDb', biology: 'jJZcUWuNuX1x5KTtiXoz', history: 'ktmcFWRLVs2E63QnpLv0', english: 'subject_english' };
const subject = (s, n, name, ...grades) => put('videos', `${store}/school_subjects/${subjects[s]}`, { key: subjects[s], page_key: key(-390 + n), name, gradeArrayKey: grades });
subject('math', 1, 'Mathematics · គណិតវិទ្យា', K12);
subject('physics', 2, 'Physics · រូបវិទ្យា', K12);
subject('chemistry', 3, 'Chemistry · គីមីវិទ្យា', K12);
subject('khmer', 4, 'Khmer · ភាសាខ្មែរ', K12);
subject('biology', 5, 'Biology · ជីវវិទ្យា', K12);
subject('history', 6, 'History · ប្រវត្តិវិទ្យា', K12);
subject('english', 7, 'Songs and stories · ចម្រៀង និងរឿង', ENGLISH);

const lessons = {};
const lesson = (k, s, g, n, name) => put('videos', `${store}/school_lessons/${lessons[k] = `lesson_${k}`}`, { key: `lesson_${k}`, page_key: key(-380 + n), name, subjectKey: subjects[s], gradeKey: g });
lesson('triangles', 'math', K12, 1, 'Triangles · ត្រីកោណ');
lesson('fractions', 'math', K12, 2, 'Fractions · ប្រភាគ');
lesson('forces', 'physics', K12, 3, 'What pulls and pushes · កម្លាំង');
lesson('colours', 'chemistry', K12, 4, 'Colours that change · ពណ៌ដែលប្រែប្រួល');
lesson('letters', 'khmer', K12, 5, 'First letters · អក្សរដំបូង');
lesson('songs', 'english', ENGLISH, 6, 'Songs · ចម្រៀង');

const teacher = (k, firstName, lastName, photo) => put('videos', `${store}/school_teachers/${k}`, { key: k, firstName, lastName, downloadUrl: url(`people/${photo}.svg`) });
teacher('teacher_dalin', 'Dalin', 'Lim', 'lecturer-t003');
teacher('teacher_veasna', 'Veasna', 'Oum', 'lecturer-t001');
teacher('teacher_sophorn', 'Sophorn', 'Prak', 'lecturer-t002');

const p = (...texts) => texts.map(text => `<p>${text}</p>`).join('');
const FILM = 'samples/film-balloon-flight.mp4';
/** `site`: a film of the video site, which has the cover of this name. Otherwise a file of the school. */
const video = (cover, day, t, g, s, l, name, description, { site = false, ...more } = {}) => {
  const k = `video_${cover.replaceAll('-', '_')}`;
  put('videos', `${store}/school_videos/${k}`, {
    key: k, page_key: key(day, '15:30'), created_at: time(day, '15:30'), privateVideo: false, gradeKey: g, ...(s && { subjectKey: subjects[s] }), ...(l && { lessonKey: lessons[l] }),
    teacherKey: `teacher_${t}`, teacherRef: ref(`${store}/school_teachers/teacher_${t}`), name, duration: '0:05', description: p(description),
    videoCoverFile: { downloadUrl: url(`videos/${cover}.svg`) },
    ...(site ? { youtubeId: cover, youtubeUrl: `https://videos.example/${cover}` } : { videoFile: { downloadUrl: url(FILM), name: `${cover}.mp4` } }),
    total_views: 12 + name.length * 3, total_do_exercises: name.length, total_downloads: 0, ...more,
  });
};
video('pythagoras', -2, 'veasna', K12, 'math', 'triangles', 'Three squares and a triangle · ទ្រឹស្តីបទពីតាគ័រ', 'A ramp, a rope with twelve knots and the oldest trick of builders.');
video('first-letters', -3, 'sophorn', K12, 'khmer', 'letters', 'ក ខ គ៖ អក្សរដំបូង · First letters', 'យើងសរសេរអក្សរបីដំបូងលើខ្សាច់ លើក្តារខៀន និងលើខ្នងមិត្តភក្តិ។');
video('butterfly-pea-tea', -5, 'dalin', K12, 'chemistry', 'colours', 'The tea that turns purple · តែដែលប្រែពណ៌', 'Blue flowers, hot water and a few drops of lime.', { site: true });
video('falling-coconut', -7, 'dalin', K12, 'physics', 'forces', 'Why does a coconut fall? · ហេតុអ្វីដូងធ្លាក់?', 'Nobody stood below it. We promise.');
video('fractions', -9, 'veasna', K12, 'math', 'fractions', 'Sharing a cake with seven friends · ប្រភាគ និងនំ', 'The eighth piece is for the teacher.', { site: true });
video('growing-bean', -12, 'dalin', K12, 'biology', null, 'Ten days of a bean · គ្រាប់សណ្តែក 10 ថ្ងៃ', 'It looks for the light, and finds it around two corners.');
video('rabbit-and-snail', -14, 'sophorn', K12, 'khmer', null, 'ទន្សាយ និងខ្យង · The rabbit and the snail', 'រឿងនិទានដែលលោកយាយគ្រប់រូបចេះ។ តើនរណាឈ្នះ?');
video('stone-towers', -17, 'sophorn', K12, 'history', null, 'Who carried the stones? · នរណាដឹកថ្ម?', 'Elephants, rafts and a great many hands.', { site: true });
video('swing', -20, 'dalin', K12, 'physics', 'forces', 'How high can a swing go? · ទោងបានខ្ពស់ប៉ុណ្ណា?', 'Measured in the schoolyard with a stopwatch.');
video('water', -23, 'dalin', K12, 'chemistry', null, 'Clean water from a muddy pond · ទឹកស្អាតពីត្រពាំង', 'Sand, charcoal and patience. Do not drink it yet!');
video('heart', -26, 'dalin', K12, 'biology', null, 'Your heart after ten stairs · បេះដូងក្រោយឡើងជណ្តើរ', 'Put two fingers on your wrist and count with us.', { site: true });
video('old-harbour', -30, 'sophorn', K12, 'history', null, 'Coins from the old harbour · កាក់ពីកំពង់ផែចាស់', 'What ships brought up the river long ago.');
video('ferry-song', -33, 'veasna', ENGLISH, 'english', 'songs', 'On the river: a song · ចម្រៀងលើទន្លេ', 'Sing along with the ferry.');
video('singing-kites', -36, 'veasna', ENGLISH, 'english', null, 'Kites that sing · ខ្លែងឯក', 'A story in easy English.', { site: true });
video('how-to-study', -40, 'sophorn', K12, null, null, 'For our students: a plan for the exams · ផែនការរៀនប្រឡង', 'Ten minutes each evening, and no telephone in bed.', { privateVideo: true });
video('school-garden', -44, 'dalin', SATURDAY, null, null, 'Saturday in the garden · ថ្ងៃសៅរ៍ក្នុងសួន', 'Club members show how to build a bed for morning glory.');
video('boat-race', -48, 'veasna', SATURDAY, null, null, 'Training for the boat race · ហាត់ប្រណាំងទូក', 'Forty paddles and one drum.');
