import { makeAutoObservable } from 'mobx';
import type { Campus, Maybe, SelectedClass } from '@/foundation/records';
import { admissionCampusRef, appCampusRef } from '@/foundation/refs/cloudRefs';
import { documentIn } from '@/platform/cloud/values';
import { latest } from '../base/actions';
import { readDocument } from '../base/reads';

async function campusKeyOf(schedule: Maybe<SelectedClass>) {
  if (schedule?.campus?.key) return schedule.campus.key;
  const admission = await readDocument(admissionCampusRef(schedule?.admissionKey));
  return admission?.campus?.key;
}

/** The campus of the class that was opened last. To take attendance, people may have to be there. */
export class LocationStore {
  campus: Campus | null = null;

  // No page reads this
  loading = false;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  /** No page uses this. */
  fetchCampus(key: Maybe<string>) {
    return this.read(async () => key);
  }

  fetchScheduleCampus(schedule?: Maybe<SelectedClass>) {
    this.campus = null;
    return this.read(() => campusKeyOf(schedule));
  }

  private async read(findKey: () => Promise<Maybe<string>>) {
    const isLatest = latest(this, 'campus');
    const campus = await readDocument(documentIn(appCampusRef(), await findKey()));
    if (isLatest()) this.campus = campus;
    return campus;
  }
}
