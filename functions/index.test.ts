import type { CloudFunction } from 'firebase-functions/v2';
import type { Documents, Fields } from '../app/platform/cloud/types';
import { documentRef } from '../app/platform/cloud/values';
import { documentsFor, emulators, putDocuments } from '../local-cloud/emulators';
import { Engine } from '../local-cloud/engine';
import type { Changes } from '../local-cloud/put';

type Follower = CloudFunction<never>;

let cloud: Documents;
const read = async ($ref: string) => (await cloud.get({ $ref }, 'server')).fields;

/** Runs the functions that follow this document, as Firebase does after a change. */
async function tell(document: string, before: Fields | null, after: Fields | null) {
  const followers: readonly Follower[] = Object.values(await import('./index'));
  const isAsked = ({ __endpoint }: Follower) => {
    const pattern = String(__endpoint.eventTrigger?.eventFilterPathPatterns?.document);
    return new RegExp(`^${pattern.replace(/\{\w+\}/g, '[^/]+')}$`).test(document);
  };
  const snapshotOf = (fields: Fields | null) => ({ exists: !!fields, get: (name: string) => fields?.[name] });
  // As it arrives from Firebase.
  const named = Buffer.from(document).toString('latin1');
  const event = { document: named, data: { before: snapshotOf(before), after: snapshotOf(after) } };
  await Promise.all(followers.filter(isAsked).map((follower) => follower.run(event as never)));
}

async function edit(changed: Changes<Fields>) {
  const events = await Promise.all(
    Object.entries(changed).map(async ([path, fields]) => [path, await read(path), fields] as const),
  );
  await putDocuments(cloud, changed);
  // An event can come twice.
  for (const time of [events, events]) await Promise.all(time.map((event) => tell(...event)));
  // The functions have changed the documents above, which brings new events.
  let above = events.map(([path]) => path);
  while (above.length) {
    above = [...new Set(above.map((path) => path.split('/').slice(0, -2).join('/')))].filter(Boolean);
    await Promise.all(above.map((path) => tell(path, {}, {})));
  }
}

const math = 'academic_year/y/schedules/c';
const lesson = `${math}/materials/m`;
const english = 'resource_programs/path/levels/explorer';
const result = 'students/s/admissions/a/levels/explorer/lessons/1/activity_types/rewording/activities/b';
const modules = ['a', 'b'].map((key) => ({ key: `module_${key}`, defaultActivityKey: key, skillKey: 'grammar' }));

(emulators.documents ? describe : describe.skip)('Cloud Functions', () => {
  beforeAll(() => {
    // Otherwise the functions first search for a Google server around them.
    process.env.METADATA_SERVER_DETECTION = 'none';
    cloud = documentsFor('owner', process.env.GCLOUD_PROJECT ?? '');
  });

  test('tell when people registered before there were functions', async () => {
    const registration = (key: string, day: number) => ({
      [`testing/${key}`]: { unique_code: key, create_date: new Date(day) },
    });
    const odd = { 'testing/odd': { unique_code: 7, create_date: new Date(1) } };
    await putDocuments(cloud, { ...odd, ...registration('x', 1), ...registration('y', 1) });
    await edit(registration('x', 2));
    expect(await read('testing_registered/x')).toEqual({ create_date: new Date(2) });
    expect(await read('testing_registered/y')).toEqual({ create_date: new Date(1) });
    expect(await read('testing_registered/7')).toEqual({ create_date: new Date(1) });
  });

  test.each<[what: string, ...steps: Changes<Fields>[]]>([
    [
      'the counters of classes and lessons, and their copies',
      {
        [math]: { key: 'c', batchKey: 'b', totalLesson: 2 },
        'institute_training_level_batch/b/schedules/c': { key: 'c' },
        'academic_year/y/lessons/m': { key: 'm' },
      },
      {
        [lesson]: { key: 'm' },
        [`${lesson}/comments/1`]: { comment: 'first' },
        [`${lesson}/comments/2`]: { comment: 'second' },
        [`${lesson}/liked/u`]: { key: 'u' },
        [`${math}/discussion/1`]: { key: '1' },
        [`${math}/groups/1`]: { key: '1' },
      },
      { [`${lesson}/comments/1`]: { comment: 'changed' }, [`${lesson}/liked/u`]: null },
      { [math]: { key: 'c', batchKey: 'b', totalLesson: 3, total_lessons: 1, totalDiscussion: 1 } },
    ],
    [
      'confirmed attendance',
      { 'stores/a/student_attendance_movement/1': { studentKey: 's', checkInDate: new Date(1) } },
    ],
    [
      'the progress in English',
      {
        'students/s': { key: 's', currentLevelKey: 'explorer', currentLevelRef: documentRef(english) },
        [`${english}/lessons/1`]: { key: '1', moduleRef: modules },
        [`${english}/skills/grammar`]: { key: 'grammar', moduleRef: modules },
      },
      { [result]: { key: 'b', skillKey: 'grammar', totalCompleted: 50, totalCorrect: 0, endDate: new Date(1) } },
      { [result]: { key: 'b', skillKey: 'grammar', totalCompleted: 100, totalCorrect: 60, endDate: new Date(2) } },
    ],
    [
      'when a person last registered',
      {
        'testing/1': { unique_code: 'a/b', create_date: new Date(1) },
        'testing/2': { unique_code: 'a/b', create_date: new Date(3) },
        'testing/3': { unique_code: 'a/b', create_date: new Date(2) },
        'testing/4': { unique_code: 'c', create_date: new Date(1) },
      },
      { 'testing/2': null, 'testing/3': { unique_code: 'd', create_date: new Date(2) }, 'testing/4': null },
    ],
  ])('bring up to date what the local cloud does: %s', async (_what, ...steps) => {
    const local = new Engine();
    const paths = new Set<string>();
    for (const step of steps) {
      local.edit(step);
      await edit(step);
      for (const [path] of local.documents) paths.add(path);
    }
    for (const path of paths) expect({ [path]: await read(path) }).toEqual({ [path]: local.documents.get(path) });
  });

  test('count all posts of a class in which twelve students post at the same moment', async () => {
    const [busy, copy] = ['academic_year/ឆ្នាំ ២/schedules/busy', 'institute_training_level_batch/b/schedules/busy'];
    await edit({ [busy]: { batchKey: 'b' }, [copy]: { batchKey: 'b' } });
    await Promise.all(Array.from({ length: 12 }, (_, post) => edit({ [`${busy}/discussion/${post}`]: { key: post } })));
    expect(await read(busy)).toEqual({ batchKey: 'b', totalDiscussion: 12 });
    expect(await read(copy)).toEqual(await read(busy));
  });
});
