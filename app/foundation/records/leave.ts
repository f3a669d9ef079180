import type { AnyRef, DateKey, Keyed, Maybe, StatusRecord } from './common';

export interface LeaveAttachment extends Keyed {
  readonly fileUrl: string;
  /** `image` for photos, else the media type. */
  readonly fileType: string;
  readonly fileName: string;
}

/**
 * A parent's request to let a child stay away. It is stored four times under one key: for the child, the school, the
 * campus and the whole system. The school decides on its own copy, and there a parent also withdraws it.
 */
export interface LeaveRequest extends Keyed {
  readonly created_at: Date;
  readonly created_by: string;
  readonly created_byRef: AnyRef;
  readonly date_key: DateKey;
  readonly page_key: DateKey;
  readonly classKey: string;
  readonly reason: string;
  readonly attachment: LeaveAttachment | null;
  readonly from_date: Date | null;
  readonly to_date: Date | null;
  readonly from_date_key: DateKey | null;
  readonly to_date_key: DateKey | null;
  /** Each day of the leave. */
  readonly arrayDates: readonly DateKey[];
  readonly days?: number;
  readonly studentKey: string;
  readonly studentRef: AnyRef;
  readonly parentKey: string;
  readonly parentRef: AnyRef;
  readonly approval?: StatusRecord;
  readonly approval_date: Date | null;
  readonly approvedBy: string | null;
  readonly approvedByRef: AnyRef | null;
  readonly reject_reason: string;
  readonly request_status?: StatusRecord;
  readonly status: StatusRecord;
  readonly cancel_date?: Date;
  readonly hasSeen: boolean;
  readonly student: Keyed & {
    readonly id: string;
    readonly full_name?: Maybe<string>;
    readonly trx_id?: Maybe<string>;
  };
  readonly campusKey: Maybe<string>;
  readonly schoolKey: string;
  readonly admissionKey: string;
  readonly programKey: string | null;
  readonly levelKey: string | null;
}
