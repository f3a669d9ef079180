import { makeAutoObservable } from 'mobx';
import { orderByDesc } from '@/foundation/commonUtils';
import type { Invoice, Maybe } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { Watchers } from './actions';
import { usePageStore } from './pageStores';
import { busyUntilKnown, type Watched, watchList } from './reads';

/** What one student has paid, and has still to pay. */
export class PaymentStore {
  loading = false;
  loadingFetchReceipt = false;
  /** The headers of the invoices, the latest first. */
  receipts: readonly Invoice[] = [];

  readonly watchers = new Watchers();

  constructor() {
    makeAutoObservable(this, { watchers: false }, { autoBind: true, deep: false });
  }

  /** Another student's list takes the place of the former one. */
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
