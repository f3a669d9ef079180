import { makeAutoObservable } from 'mobx';
import { orderByDesc } from '@/foundation/commonUtils';
import type { Invoice, Maybe } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { Watchers } from '../base/actions';
import { usePageStore } from '../pageStores';
import { busyUntilKnown, type Watched, watchList } from '../base/reads';

/** The payments of one student, and what is still to be paid. */
export class PaymentStore {
  /** The headers of the invoices, the latest first. */
  receipts: readonly Invoice[] = [];

  readonly watchers = new Watchers();

  // No page reads these
  loading = false;
  loadingFetchReceipt = false;

  constructor() {
    makeAutoObservable(this, { watchers: false }, { autoBind: true, deep: false });
  }

  /** Shows the receipts of this student in place of the former one's. */
  fetchReceipt(studentKey: Maybe<string>): Watched {
    this.receipts = [];
    const invoices = collectionIn<Invoice>(documentIn(studentProfileRef(), studentKey), 'invoices');
    const headers = { ...invoices, where: [['isHeader', '==', true]] } as const;
    const list = watchList(this.watchers, 'receipts', headers, (found) => {
      this.receipts = orderByDesc(found, 'page_key');
    });
    return busyUntilKnown(this, 'loadingFetchReceipt', list);
  }
}

export const usePaymentStore = () => usePageStore('payment', PaymentStore);
