import { useState } from 'react';
import type { ClassStudent, StudentProfile } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { cloud, CloudError } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { useLoad } from '@/ui/useLoad';

export type Shown = Pick<StudentProfile, 'full_name' | 'fileUrl' | 'trx_id'>;

/** Remembered here, since lists remove rows that are far from view and make them again later. */
const known = new WeakMap<ClassStudent['student'], Shown | null>();

/** The student's profile. Undefined until the school has answered, and null if there is none. */
export function useProfile({ student }: Pick<ClassStudent, 'student'>) {
  const [profile, setProfile] = useState<Shown | null>();
  useLoad(`profile of ${student.key}`, async () => {
    if (known.has(student)) return;
    try {
      const { fields, fromCache } = await cloud.get(documentIn(studentProfileRef(), student.key));
      if (!fields && fromCache) throw new CloudError('offline');
      known.set(student, fields);
      setProfile(fields);
    } catch (error) {
      // The list of the class has at least the name.
      setProfile(student);
      throw error;
    }
  });
  return known.has(student) ? known.get(student) : profile;
}
