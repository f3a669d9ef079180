import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import type { Routes } from '@/foundation/routes';
import { paymentStatus } from '@/foundation/tables/commonTables';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { usePaymentStore } from '@/stores/records/PaymentStore';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { useLoad } from '@/ui/useLoad';
import { ReceiptCard } from './ReceiptCard';
import { UnpaidInvoiceCard } from './UnpaidInvoiceCard';
import { useUnpaidLines } from './useUnpaidLines';

/** The bills and receipts of a student, or of the child that a parent has selected. */
export default observer(function StudentInvoiceScreen() {
  const { student } = useStores();
  const payment = usePaymentStore();
  const navigation = useAppNavigation();
  const studentKey = useRoute<RouteProp<Routes, 'STUDENT_INVOICE'>>().params?.studentKey ?? student.uid;
  const reading = useLoad(`bills of ${studentKey}`, () => payment.fetchReceipt(studentKey));
  const lines = useUnpaidLines(studentKey);

  return (
    <Page scrolls={false} bar={<TitleHeaderBar title={strings('payment')} goBack={navigation.goBack} />}>
      <List
        {...(reading.problem ? reading : { ...lines, loading: reading.loading, isPartial: reading.isPartial })}
        rows={payment.receipts}
        keyOf={({ key }) => key}
        renderRow={(invoice) =>
          invoice.isPaid?.key === paymentStatus.paid.key ? (
            <ReceiptCard invoice={invoice} />
          ) : (
            <UnpaidInvoiceCard invoice={invoice} lines={lines} />
          )
        }
        empty={<EmptyState title={strings('payment')} note={strings('noDocumentAvailableYet')} />}
      />
    </Page>
  );
});
