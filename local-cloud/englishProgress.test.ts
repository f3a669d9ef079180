import type { ActivityProgress } from '../app/foundation/records';
import { documentRef } from '../app/platform/cloud/values';
import { Engine } from './engine';

const level = 'resource_programs/path/levels/explorer';
const own = 'students/s/admissions/a/levels/explorer';
const module = (activity: string, skillKey: string) => ({
  key: `module_${activity}`,
  defaultActivityKey: activity,
  skillKey,
});
const modules = [module('a', 'reading'), module('b', 'grammar'), module('c', 'grammar')];
const result = (kind: string, key: string) => `${own}/lessons/1/activity_types/${kind}/activities/${key}`;

function schoolWithCourse() {
  const engine = new Engine();
  engine.edit({
    'students/s': { key: 's', currentLevelKey: 'explorer', currentLevelRef: documentRef(level) },
    [`${level}/lessons/1`]: { key: '1', moduleRef: modules },
    [`${level}/skills/grammar`]: { key: 'grammar', moduleRef: modules.slice(1) },
  });
  return engine;
}

test('after each result the office brings the lesson, the skill and the level up to date', () => {
  const engine = schoolWithCourse();
  const { documents } = engine;
  const first = { totalCompleted: 50, totalCorrect: 0, startDate: new Date(1), endDate: new Date(2) };
  const second = { totalCompleted: 100, totalCorrect: 60, startDate: new Date(3), endDate: new Date(4) };
  engine.edit({ [result('rewording', 'b')]: { key: 'b', skillKey: 'grammar', ...first } });
  engine.edit({ [result('rewording', 'b')]: { key: 'b', skillKey: 'grammar', ...second } });
  // The level has no exercises of this kind and skill.
  engine.edit({ [result('other', 'x')]: { key: 'x', skillKey: 'speaking', ...first } });

  expect(documents.get(`${own}/lessons/1`)).toEqual({
    key: '1',
    activityDetailRef: [
      { key: 'b', ...second },
      { key: 'x', ...first },
    ],
  });
  expect(documents.get(`${own}/skills/grammar`)).toEqual({
    key: 'grammar',
    activityDetailRef: [{ key: 'module_b', ...second }],
  });
  expect(documents.get(`${own}/skills/speaking`)).toBeNull();
  expect(documents.get(own)).toEqual({
    key: 'explorer',
    lessonDetailRef: [
      {
        key: '1',
        totalCompleted: 100 / 3,
        totalCorrect: 20,
        skills: [
          { key: 'reading', totalSkillCorrect: 0 },
          { key: 'grammar', totalSkillCorrect: 30 },
        ],
      },
    ],
  });
});

test('the figure of a skill follows the result that its list opens', () => {
  const engine = schoolWithCourse();
  engine.edit({
    [level]: { key: 'explorer', lessonRef: [{ key: '0' }, { key: '1' }, { key: '2' }] },
    [`${level}/lessons/0`]: { key: '0', activityKey: ['a'] },
    [`${level}/lessons/1`]: { key: '1', activityKey: ['b'] },
    [`${level}/lessons/2`]: { key: '2', activityKey: ['b', 'c'] },
  });
  const figureAfter = (lesson: string, totalCorrect: number) => {
    const path = result('rewording', 'b').replace('lessons/1', `lessons/${lesson}`);
    engine.edit({ [path]: { key: 'b', skillKey: 'grammar', totalCorrect } });
    const figures = engine.documents.get(`${own}/skills/grammar`) as ActivityProgress | null;
    return figures?.activityDetailRef?.[0]?.totalCorrect;
  };
  // Lesson 2 has the exercise too, and lesson 0 has a result from the time when those of skills lay below any lesson.
  expect([figureAfter('2', 10), figureAfter('0', 20)]).toEqual([undefined, 20]);
  expect([figureAfter('1', 30), figureAfter('0', 40), figureAfter('2', 50)]).toEqual([30, 30, 30]);
});

test('what is known of a lesson stays where the course is not, and what is written with a result is kept', () => {
  const engine = new Engine();
  const written = { key: 'explorer', lessonDetailRef: [{ key: '1', totalCompleted: 40, totalCorrect: 30 }] };
  engine.edit({ [own]: written, [result('rewording', 'b')]: { key: 'b' }, [`${own}/lessons/1`]: { key: 'mine' } });
  engine.edit({ [result('rewording', 'c')]: { key: 'c', totalCompleted: 100, totalCorrect: 100 } });
  expect(engine.documents.get(own)).toEqual(written);
  expect(engine.documents.get(`${own}/lessons/1`)).toMatchObject({ activityDetailRef: [{ key: 'c' }] });
});
