import { getDatesKeyBetweenDates, pageKey, schoolDayKey, toDateKey } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import {
  type Act,
  batchOf,
  campusKeyOf,
  type LeaveRequest,
  type SendResult,
  type StudentProfile,
} from '@/foundation/records';
import {
  appCampusRef,
  parentProfileRef,
  permissionRef,
  permissionStoreRef,
  studentProfileRef,
} from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { leaveFilePath } from '@/foundation/storedNames';
import { PERMISSION_APPROVAL, REQUEST_STATUS, statusObj } from '@/foundation/tables/commonTables';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, CloudError, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import type { PickedFile } from '@/platform/pickers';
import { loading, once } from '../base/actions';
import type { Kind } from '../outbox/kind';
import type { ParentStore } from './ParentStore';
import { readList } from '../base/reads';

const TITLE = 'ដាក់ពាក្យសុំច្បាប់';
const FAILED = 'ការដាក់ពាក្យសុំច្បាប់របស់លោកអ្នកមិនបានជោគជ័យនោះទេ សូមព្យាយាមម្ដងទៀត។';

/** A file that the parent has picked for a request. */
export interface LeaveFile {
  readonly file: PickedFile;
  readonly isPhoto: boolean;
}

interface Asked {
  readonly from: Date;
  readonly to: Date;
  readonly isPhoto: boolean;
  readonly hasFile: boolean;
  readonly child: Pick<LeaveRequest, 'student' | 'campusKey' | 'admissionKey' | 'programKey' | 'levelKey'>;
}

type LeaveAct = Act<Asked, PickedFile>;

const ofChild = (studentKey: string): Query<LeaveRequest> =>
  collectionIn(documentIn(studentProfileRef(), studentKey), 'permissions');

function requestOf({ id, uid, at, text = '', files, what }: LeaveAct): LeaveRequest {
  const { from, to, isPhoto, child } = what;
  const arrayDates = getDatesKeyBetweenDates(from, to);
  const [file] = files;
  return {
    key: id,
    created_at: at,
    created_by: uid,
    created_byRef: documentIn(parentProfileRef(), uid),
    date_key: schoolDayKey(at),
    page_key: pageKey(at),
    classKey: '',
    reason: text,
    attachment: file?.downloadUrl
      ? {
          key: file.key,
          fileUrl: file.downloadUrl,
          fileType: isPhoto ? 'image' : file.type,
          fileName: file.name,
        }
      : null,
    from_date: from,
    to_date: to,
    from_date_key: toDateKey(from),
    to_date_key: toDateKey(to),
    arrayDates,
    days: arrayDates.length,
    studentKey: child.student.key,
    studentRef: documentIn(studentProfileRef(), child.student.key),
    parentKey: uid,
    parentRef: documentIn(parentProfileRef(), uid),
    approval: PERMISSION_APPROVAL.hold,
    approval_date: null,
    approvedBy: null,
    approvedByRef: null,
    reject_reason: '',
    request_status: REQUEST_STATUS.pending,
    status: statusObj.active,
    hasSeen: false,
    schoolKey: SCHOOL.key,
    ...child,
  };
}

/** How a request gets to the school. */
export const leave: Kind<Asked, PickedFile> = {
  name: 'permission',
  refusal: () => [TITLE, FAILED],
  proof: ({ id, what }) => documentIn(ofChild(what.child.student.key), id),
  async writes(act) {
    // The school could not judge a request without the file that belongs to it.
    if (act.what.hasFile && !act.files.length) throw new CloudError('denied');
    const fields = requestOf(act);
    const { studentKey, campusKey, key } = fields;
    const ofCampus = collectionIn<LeaveRequest>(documentIn(appCampusRef(), campusKey), 'permissions');
    const places = [ofChild(studentKey), permissionStoreRef(), ...(campusKey ? [ofCampus] : []), permissionRef()];
    return places.map((place) => ({ set: documentIn(place, key), fields }));
  },
  async show({ what }, { parent }) {
    const { key } = what.child.student;
    if (parent.permissionsOf === key) await parent.fetchPermission(key);
    return true;
  },
};

const withdrawalAt = (cancel_date: Date) => ({ status: statusObj.disabled, cancel_date });

/** How the school learns that a request was taken back. */
export const withdrawal: Kind = {
  name: 'permission',
  title: () => strings('cancel'),
  refusal: () => [strings('wentWrong')],
  isOverWhenRefused: true,
  changes: ({ place }) => documentIn(permissionStoreRef(), place),
  writes: async ({ place, at }) => [{ update: documentIn(permissionStoreRef(), place), fields: withdrawalAt(at) }],
};

export const leaveRequests = {
  selectChildPermission(this: ParentStore, child: StudentProfile, navigation: Navigation) {
    if (!child.program_academic) return alert(strings('permission'), strings('leaveNeedsProgram'));
    this.selectedChildPermission = child;
    navigation.push('ASK_PERMISSION');
  },

  /** The result is undefined when nothing was sent. */
  async sendPermission(
    this: ParentStore,
    child: StudentProfile,
    reason: string,
    attached: LeaveFile | null,
    from: Date,
    to: Date,
  ): Promise<SendResult | undefined> {
    if (toDateKey(from) > toDateKey(to)) return void alert(TITLE, 'សូមជ្រើសរើសថ្ងៃឈប់អោយបានត្រឹមត្រូវ៕');
    const program = child.program_academic;
    if (!program) return void alert(TITLE, FAILED);
    const { key, full_name, trx_id } = child;
    const { file, isPhoto = false } = attached ?? {};
    return once(this, 'loadingSendPermission', () =>
      this.stores.outbox.send('leave', key, {
        text: reason,
        files: file ? [{ ...file, storedAs: leaveFilePath(isPhoto, file.name) }] : [],
        what: {
          from,
          to,
          isPhoto,
          hasFile: !!file,
          child: {
            student: { key, id: key, full_name, trx_id },
            campusKey: campusKeyOf(child),
            admissionKey: program.admissionKey,
            programKey: program.program?.key ?? null,
            levelKey: batchOf(child, program)?.level?.key ?? null,
          },
        },
      }),
    );
  },

  /** After a failure the list is emptied, or another child's requests would stay in it. */
  fetchPermission(this: ParentStore, studentKey: string) {
    this.permissionsOf = studentKey;
    return loading(this, 'loadingFetchPermission', async (isCurrent) => {
      const show = (requests: readonly LeaveRequest[]) => {
        if (isCurrent()) this.permissions = requests;
      };
      try {
        show(await readList({ ...ofChild(studentKey), orderBy: [['created_at', 'desc']] }));
      } catch (error) {
        show([]);
        throw error;
      }
    });
  },

  /** Requests for a child that the school does not have yet. Without them in the list, a parent would ask again. */
  unsentPermissions(this: ParentStore, studentKey: string): readonly LeaveRequest[] {
    const listed = this.permissions.map(({ key }) => key);
    const unsent = this.stores.outbox
      .at('leave', studentKey)
      .filter(({ id, state }) => state !== 'refused' && !listed.includes(id));
    return unsent.map(requestOf).reverse();
  },

  /** Watches the school's copy of the request, since that is the one that the school decides on. */
  onSelectedPermission(this: ParentStore, { key }: LeaveRequest, child: StudentProfile, navigation: Navigation) {
    this.loadingSubscribePermission = true;
    this.selectedPermission = null;
    this.selectedChildPermission = child;
    this.watchers.hold('leave request', () =>
      cloud.watch<LeaveRequest>(
        documentIn(permissionStoreRef(), key),
        ({ fields, fromCache }) => {
          if (!fields && fromCache) return;
          this.selectedPermission = fields;
          this.loadingSubscribePermission = false;
        },
        (error) => {
          logFailure('leave request', error);
          this.loadingSubscribePermission = false;
        },
      ),
    );
    navigation.navigate('REVIEW_PERMISSION');
  },

  /** Withdraws the request, on the school's copy only. */
  async onCancelPermission(this: ParentStore) {
    const { outbox } = this.stores;
    const { key } = this.selectedPermission ?? {};
    if (!key) return;
    await once(this, 'loadingCancelPermission', async () => {
      await outbox.drop(outbox.at('withdrawal', key));
      await outbox.send('withdrawal', key, { what: {} });
    });
  },

  /** The request that is reviewed. Taken back without a connection, it says so although the school doesn't know yet. */
  reviewedPermission(this: ParentStore): LeaveRequest | null {
    const request = this.selectedPermission;
    const act = this.stores.outbox.at('withdrawal', request?.key).at(-1);
    return request && act ? { ...request, ...withdrawalAt(act.at) } : request;
  },
};
