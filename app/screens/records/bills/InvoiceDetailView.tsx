import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import type { Invoice, Maybe, PaymentDiscount, PaymentOption } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Awaited } from '@/ui/Awaited';
import { Busy } from '@/ui/Busy';
import { Card } from '@/ui/Card';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Icon } from '@/ui/Icon';
import { Message } from '@/ui/Message';
import { Notice } from '@/ui/Notice';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { dollars, isPercent, isTuition } from './amounts';
import { periodOf } from './BillCard';

interface Props {
  invoice: Invoice | null;
  lines: readonly Invoice[];
  /** The current payment plan. */
  plan: Maybe<PaymentOption>;
  discount: (PaymentDiscount & { readonly amount?: number }) | null;
  total: Invoice['price'];
  reading: Reading;
  onPlan: () => unknown;
  goBack: () => unknown;
}

export const InvoiceDetailView = ({ invoice, lines, plan, discount, total, reading, onPlan, goBack }: Props) => (
  <Page
    bar={<TitleHeaderBar title={strings('invoiceDetail')} goBack={goBack} />}
    footer={invoice && !reading.loading && <Amount label={`${strings('grandTotal')}:`} text={dollars(total)} />}
  >
    {!invoice ? (
      <EmptyState title={strings('payment')} note={strings('noDocumentAvailableYet')} />
    ) : reading.loading ? (
      <Awaited {...reading}>
        <Busy size="large" />
      </Awaited>
    ) : !lines.length && reading.problem ? (
      <Message kind={reading.problem} onRetry={reading.onRetry} />
    ) : !lines.length ? (
      <Message text={strings('alreadyPaid')} note={strings('thankYou')} animation={LottieAnimations.PAID} />
    ) : (
      <>
        <Notice {...reading} />
        <Card onPress={onPlan}>
          <Icon name="credit-card" color={THEME.SUB_TEXT} />
          <Text kind="strong" style={styles.name}>
            {strings('paymentOption')}
          </Text>
          <Text>{plan?.name}</Text>
          <Icon name="chevron-right" color={THEME.SUB_TEXT} />
        </Card>
        {lines.map((line) => (
          <Card key={line.key} style={styles.line}>
            <Amount label={line.course?.name} text={dollars(line.price)} />
            {isTuition(line) && <Tuition line={line} />}
          </Card>
        ))}
        {discount?.amount !== undefined && (
          <Card style={styles.line}>
            <Amount
              label={`${strings('discount')}${isPercent(discount) ? ` (${discount.discount}%)` : ''}`}
              text={`- $${discount.amount}`}
            />
          </Card>
        )}
      </>
    )}
  </Page>
);

const Tuition = ({ line }: { line: Invoice }) => (
  <>
    <Text kind="note">{line.display_program}</Text>
    <Text kind="note">{`${strings('campus')}: ${line.campus?.name ?? ''}`}</Text>
    <Text kind="note">{`${strings('year')}: ${line.issue_year?.name ?? ''}`}</Text>
    <Text kind="note">{periodOf(line)}</Text>
  </>
);

const Amount = ({ label, text }: { label: Maybe<string>; text?: string }) => (
  <View style={styles.amount}>
    <Text kind="strong" style={styles.name}>
      {label}
    </Text>
    <Text kind="strong">{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  name: { flex: 1 },
  line: { flexDirection: 'column', alignItems: 'stretch', justifyContent: 'center', gap: 4 },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
