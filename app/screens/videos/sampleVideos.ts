import type { VideoWithTeacher } from '@/foundation/records';
import { storedPicture } from '@/foundation/storedPicture';

const sample = (id: number, name: string, cover: string, firstName: string, lastName: string): VideoWithTeacher => ({
  key: String(id),
  page_key: id,
  name,
  videoCoverFile: { downloadUrl: storedPicture(`shared/${cover}.svg`) },
  teacher: { firstName, lastName },
});

/** Examples for pages that have no real data yet. */
export const sampleVideos: readonly VideoWithTeacher[] = [
  sample(1, 'How a bicycle keeps its balance', 'cover-physical', 'Sophal', 'Rin'),
  sample(2, 'Counting with mango seeds', 'cover-math', 'Maly', 'Chea'),
  sample(3, 'Why the river turns around', 'cover-earth', 'Vuthy', 'Long'),
  sample(4, 'Letters that look alike', 'cover-khmer', 'Kunthea', 'Meas'),
  sample(5, 'Letters that look alike', 'cover-physical', 'Sophal', 'Rin'),
];
