import { test } from '../kit';
import { enter, openClass } from '../people';

test('on iPhones, a lecturer opens a check-in, and a student checks in', async ({ start }) => {
  const lecturer = await start({ system: 'ios' });
  await enter(lecturer, 'INSTRUCTOR', 'T004');
  await lecturer.tap('English');
  await lecturer.tap('Attendance');
  await lecturer.tap('Check Attendance');
  await lecturer.tap('Present');
  await lecturer.sees('Success created attendance');
  await lecturer.tap('OK');
  await lecturer.tap('Check Attendance');
  const student = await start({ system: 'ios' });
  await enter(student, 'STUDENT', '1001');
  await student.tap(/English|អង់គ្លេស/);
  await student.tap('Check');
  await student.sees('Student(s): 1');
  await lecturer.sees('Pending 7');
});

test('a lecturer assigns a work, and a student opens it', async ({ start }) => {
  const lecturer = await start();
  await enter(lecturer, 'INSTRUCTOR', 'T001');
  await lecturer.tap('Mathematics');
  await lecturer.tap('Classwork', 'Activities');
  await lecturer.tap(/Choose Assign Classwork/);
  await lecturer.tap(/A map of my neighbourhood/);
  await lecturer.tap('Post');
  await lecturer.sees('Activities');
  const student = await start();
  await enter(student, 'STUDENT', '1001');
  await openClass(student, 'គណិតវិទ្យា');
  await student.tap('Classwork');
  await student.tap(/A map of my neighbourhood/);
  await student.sees('Introduction');
});
