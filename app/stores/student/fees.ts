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
import type { Navigation } from '@/foundation/routes';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading, once } from '../actions';
import { busyUntilKnown, readDocument, readList, type Watched, watchList } from '../reads';
import { buildInvoice } from './invoiceRecords';
import type { StudentStore } from './StudentStore';

const invoicesOf = (studentKey: Maybe<string>): Query<Invoice> =>
  collectionIn(documentIn(studentProfileRef(), studentKey), 'invoices');

export const fees = {
  /** Keeps the unpaid invoice of a student: the latest one, or the one with this header. */
  fetchInvoice(this: StudentStore, studentKey: Maybe<string>, headerRef?: Maybe<string>): Watched {
    this.invoices = [];
    this.invoiceDetail = [];
    this.totalInvoice = null;
    const list = watchList(this.watchers, 'invoices', invoiceRef(studentKey, headerRef), (invoices) => {
      this.invoices = invoices;
      this.invoiceDetail = invoices.filter(({ isHeader }) => !isHeader);
      this.totalInvoice = invoices.find(({ isHeader }) => isHeader)?.amount ?? null;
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

  fetchDiscountOption(this: StudentStore, paymentOptionKey: Maybe<string>, done?: () => void) {
    this.selectedDiscountOption = null;
    return loading(this, 'loadingDiscountOption', async (isCurrent) => {
      const discounts = await readList({ ...paymentDiscountRef(), where: [['status.key', '==', 1]] });
      if (!isCurrent()) return;
      this.selectedDiscountOption =
        discounts.find(({ payment_option }) => payment_option?.key === paymentOptionKey) ?? null;
      this.loadingDiscountOption = false;
      done?.();
    });
  },

  onSelectedInvoice(this: StudentStore, invoice: Invoice, navigation: Navigation) {
    this.selectedInvoice = invoice;
    navigation.navigate('INVOICE_DETAIL');
  },

  /** Puts an invoice for the chosen plan in the place of the former one. */
  addSchoolFee(
    this: StudentStore,
    chosen: readonly TrainingSchoolFee[],
    admission: TranscriptAdmission,
    user: Account,
    previousInvoice: Invoice | null,
    child: StudentProfile | null,
    done: (isDone: boolean, error: unknown) => void,
  ) {
    return once(this, 'loadingAddSchoolFee', async (isCurrent) => {
      const student = child ?? this.account;
      const isYearly = admission.program_academic?.program?.programOption?.key === 1;
      try {
        const invoices = invoicesOf(student.key);
        // What the device remembers may be incomplete, and a line of the old invoice would stay beside the new one.
        const former = previousInvoice
          ? await cloud.find({ ...invoices, where: [['headerRef', '==', previousInvoice.headerRef]] }, 'server')
          : null;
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
        await cloud.write(
          ...records.map((record) => ({ set: documentIn(invoices, record.key), fields: record })),
          ...(former?.documents ?? []).map(({ id }) => ({ delete: documentIn(invoices, id) })),
        );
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
