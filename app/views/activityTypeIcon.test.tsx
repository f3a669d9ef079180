import { ACTIVITY_TYPES } from '@/foundation/tables/activityTables';
import { activityTypeIcon } from './activityTypeIcon';

test('each kind of exercise has a picture of its own, and nothing else has one', () => {
  const kinds = [...Object.keys(ACTIVITY_TYPES), 'grammar', 'interesting_article'];
  const pictures = kinds.map((kind) => activityTypeIcon(kind)?.props.source);
  expect(new Set(pictures).size).toBe(18);
  expect(pictures).not.toContain(undefined);
  for (const other of ['sentence_structure', 'Conversation', '', 'constructor', undefined, null])
    expect(activityTypeIcon(other)).toBeNull();
});
