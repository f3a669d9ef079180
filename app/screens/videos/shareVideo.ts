import type { SchoolVideo } from '@/foundation/records';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { shareToMessage } from '@/services/share';

export const shareVideo = ({ name = '', youtubeUrl }: SchoolVideo) =>
  shareToMessage(SCHOOL.name, youtubeUrl ? `${name} \n ${youtubeUrl}` : name);
