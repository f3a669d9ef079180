import { useState } from 'react';
import type { Maybe, SchoolTeacher } from '@/foundation/records';
import { useVideoStore } from '@/stores/library/VideoStore';
import { useLoad } from '@/ui/useLoad';

/** The teacher of a video. Undefined until that is read, and null if there is none. */
export function useTeacher(teacherKey: Maybe<string>): SchoolTeacher | null | undefined {
  const video = useVideoStore();
  const [known, setKnown] = useState<{ key: string; teacher: SchoolTeacher | null }>();
  useLoad(`teacher ${teacherKey}`, async () => {
    if (teacherKey) setKnown({ key: teacherKey, teacher: await video.fetchTeacher(teacherKey) });
  });
  return known?.key === teacherKey ? known?.teacher : undefined;
}
