import { orderByAsc } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type {
  Account,
  Invoice,
  Maybe,
  PaymentDiscount,
  PaymentOption,
  StudentProfile,
  TrainingSchoolFee,
  TranscriptAdmission,
} from '@/foundation/records';
import {
  configRef,
  invoiceRef,
  paymentDiscountRef,
  paymentOptionRef,
  studentProfileRef,
} from '@/foundation/refs/cloudRefs';
import { testingOptionRef } from '@/foundation/refs/testingRefs';
import { invoiceTypesObj } from '@/foundation/tables/invoiceTables';
import { storedNumber } from '@/foundation/typedDigits';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading, once } from '../base/actions';
import { busyUntilKnown, readDocument, readList, type Watched, watchList } from '../base/reads';
import { buildInvoice } from './invoiceRecords';
import type { StudentStore } from '../student/StudentStore';

const invoicesOf = (studentKey: Maybe<string>): Query<Invoice> =>
  collectionIn(documentIn(studentProfileRef(), studentKey), 'invoices');

/** Sorted on the device, since the cloud would leave out invoices that the office's program stored without `page_key`. */
const unpaidOf = (studentKey: Maybe<string>, headerRef?: Maybe<string>): Query<Invoice> => ({
  ...invoiceRef(studentKey, headerRef),
  orderBy: undefined,
});

/**
 * All lines of the unpaid tuition invoice for a programme. The device's copy won't do: the invoice may be paid by now,
 * or lack a line, which would then stay beside the new invoice.
 */
async function formerInvoice(studentKey: Maybe<string>, admissionKey: Maybe<string>) {
  if (!admissionKey) return [];
  const unpaid = await cloud.find(unpaidOf(studentKey), 'server');
  const tuitions = unpaid.documents.filter(
    ({ fields: { invoice_type, program } }) =>
      invoice_type?.key === invoiceTypesObj.tuitionFee.key && program?.admissionKey === admissionKey,
  );
  // The header of a bill for books may be of this type too, and such a bill has to stay.
  const tuition = tuitions.find(({ fields }) => !fields.isHeader) ?? tuitions[0];
  if (!tuition) return [];
  const ofInvoice = [['headerRef', '==', tuition.fields.headerRef]] as const;
  return (await cloud.find({ ...invoicesOf(studentKey), where: ofInvoice }, 'server')).documents;
}

export const fees = {
  /** Watches a student's unpaid invoice: the latest, or the one with this header. */
  fetchInvoice(this: StudentStore, studentKey: Maybe<string>, headerRef?: Maybe<string>): Watched {
    this.invoices = [];
    this.invoiceDetail = [];
    this.totalInvoice = null;
    const list = watchList(this.watchers, 'invoices', unpaidOf(studentKey, headerRef), (found) => {
      const invoices = orderByAsc(found, 'page_key');
      this.invoices = invoices;
      this.invoiceDetail = invoices.filter(({ isHeader }) => !isHeader);
      this.totalInvoice = storedNumber(invoices.find(({ isHeader }) => isHeader)?.amount) ?? null;
    });
    return busyUntilKnown(this, 'loadingInvoice', list);
  },

  getPaymentOption(this: StudentStore, done: (options: readonly PaymentOption[]) => void): Watched {
    const list = watchList(this.watchers, 'payment options', paymentOptionRef(), (options) =>
      done(orderByAsc(options, 'order')),
    );
    return busyUntilKnown(this, 'loadingPaymentOption', list);
  },

  async fetchAllDiscount(done: (discounts: readonly PaymentDiscount[]) => void) {
    done(await readList(paymentDiscountRef()));
  },

  /** Each bill has its own plan, so `done` gets its discount. The store only keeps that of the latest call. */
  fetchDiscountOption(
    this: StudentStore,
    paymentOptionKey: Maybe<string>,
    done?: (discount: PaymentDiscount | null) => void,
  ) {
    this.selectedDiscountOption = null;
    return loading(this, 'loadingDiscountOption', async (isCurrent) => {
      const discounts = await readList({ ...paymentDiscountRef(), where: [['status.key', '==', 1]] });
      const discount = discounts.find(({ payment_option }) => payment_option?.key === paymentOptionKey) ?? null;
      if (isCurrent()) this.selectedDiscountOption = discount;
      done?.(discount);
    });
  },

  /** Replaces the unpaid invoice for this programme by one for the chosen plan. */
  addSchoolFee(
    this: StudentStore,
    chosen: readonly TrainingSchoolFee[],
    admission: TranscriptAdmission,
    user: Account,
    child: StudentProfile | null,
    done: (isDone: boolean, error: unknown) => void,
  ) {
    return once(this, 'loadingAddSchoolFee', async (isCurrent) => {
      const student = child ?? this.account;
      const isYearly = admission.program_academic?.program?.programOption?.key === 1;
      try {
        const invoices = invoicesOf(student.key);
        const readFormer = () => formerInvoice(student.key, admission.program_academic?.admissionKey);
        const [open] = await readFormer();
        const options = await readDocument(testingOptionRef());
        const config = this.config ?? (await readDocument(configRef()));
        const records = buildInvoice({
          fees: chosen,
          admission,
          user,
          student,
          issueYear: isYearly ? config?.year : config?.term,
          tuition: options?.tuition_fee ?? null,
        });
        // If another device replaces the same invoice at this moment, that one's is the former invoice.
        await cloud.change(documentIn(invoices, open?.id ?? records[0]?.key), async () => [
          ...records.map((record) => ({ set: documentIn(invoices, record.key), fields: record })),
          ...(await readFormer()).map(({ id }) => ({ delete: documentIn(invoices, id) })),
        ]);
        if (isCurrent()) this.selectedInvoice = records[0] ?? null;
        this.loadingAddSchoolFee = false;
        done(true, null);
      } catch (error) {
        logFailure('school fee', error);
        this.loadingAddSchoolFee = false;
        done(false, error);
      }
    });
  },
};
