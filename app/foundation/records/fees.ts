import type { AnyRef, DateKey, Keyed, Maybe, Named, StatusRecord, StoredNumber } from './common';
import type { AcademicTerm } from './classes';
import type { ProgramAcademic } from './people';
import type { StudentSummary } from './summaries';

/** A payment plan; `period` counts months. */
export interface PaymentOption extends Named {
  readonly period?: number;
  readonly order?: number;
}

export interface PaymentDiscount extends Named {
  readonly status?: Maybe<StatusRecord>;
  readonly payment_option?: Maybe<Named>;
  readonly discount?: Maybe<StoredNumber>;
  /** 1 percent, 2 amount */
  readonly discount_type?: Maybe<StatusRecord>;
}

export interface TrainingSchoolFee extends Keyed {
  readonly amount?: Maybe<StoredNumber>;
  readonly fee?: Maybe<Named>;
  readonly paymentOption?: Maybe<PaymentOption>;
}

/** A level of a campus. The record below the school holds its fees, the one at the root tells what is tested. */
export interface TrainingLevel extends Named {
  readonly order?: number;
  readonly program?: Maybe<Keyed>;
  /** The grade, for IEP tests and for DEZ tests. */
  readonly gradeKey?: Maybe<string>;
  readonly grade?: Maybe<Named>;
  /** The administration fee is that of a whole year, whichever plan is chosen. */
  readonly pay_full_admin_fee?: boolean;
}

/** The header of an invoice, or one of its lines: `students/{student}/invoices/{key}`. All have the header's key. */
export interface Invoice extends Keyed {
  readonly headerRef?: string;
  readonly isHeader: boolean;
  readonly description?: Maybe<string>;
  readonly display_program?: Maybe<string>;
  readonly display_level?: Maybe<string>;
  readonly display_shift?: Maybe<string>;
  readonly invoice_no?: Maybe<string>;
  readonly invoice_type?: Maybe<StatusRecord>;
  readonly fee_category?: Maybe<Named>;
  readonly paymentOption?: Maybe<PaymentOption>;
  readonly student?: Maybe<Keyed & Partial<StudentSummary>>;
  readonly studentKey?: string;
  readonly studentRef?: AnyRef;
  /** One of `paymentStatus` */
  readonly isPaid?: Maybe<StatusRecord>;
  readonly program?: Maybe<ProgramAcademic>;
  readonly enrollment_type?: Maybe<{ readonly key: string; readonly text: string }>;
  readonly invoice_date?: Maybe<Date>;
  readonly invoice_date_key?: Maybe<DateKey>;
  readonly course?: Maybe<Named>;
  readonly isVoid?: boolean;
  readonly isEnrollVerify?: boolean;
  readonly issue_year?: Maybe<AcademicTerm>;
  readonly campus?: Maybe<Named>;
  readonly price?: Maybe<StoredNumber>;
  readonly amount?: Maybe<StoredNumber>;
  readonly create_date?: Maybe<Date>;
  readonly page_key?: DateKey;
  readonly fromDate?: Maybe<Date>;
  readonly toDate?: Maybe<Date>;
  readonly received_date?: Maybe<Date>;
  readonly received_by?: Maybe<Named>;
  readonly note?: Maybe<string>;
  readonly fee?: Maybe<TrainingSchoolFee>;
}
