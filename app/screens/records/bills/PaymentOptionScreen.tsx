import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { campusKeyOf, type PaymentDiscount, type PaymentOption } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { canBeBilled, feesOfPlan, type LevelFees, readLevelFees } from '@/stores/records/planFees';
import { Button } from '@/ui/Button';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { useIsMounted } from '@/ui/useIsMounted';
import { useLoad } from '@/ui/useLoad';
import { PaymentOptionCard } from './PaymentOptionCard';

interface Prices {
  readonly fees: LevelFees;
  readonly discounts: readonly PaymentDiscount[];
}

/** The payment plans of a student or of a parent's child. Choosing another one replaces the open bill. */
export default observer(function PaymentOptionScreen() {
  const { parent, student } = useStores();
  const navigation = useAppNavigation();
  const isMounted = useIsMounted();
  const params = useRoute<RouteProp<Routes, 'PAYMENT_OPTION'>>().params;
  const [options, setOptions] = useState<readonly PaymentOption[]>([]);
  const [prices, setPrices] = useState<Prices>();
  const [chosen, setChosen] = useState<PaymentOption>();

  const child = parent.childAccount;
  const studentKey = child?.key ?? student.uid;
  const program = child ? child.program_academic : student.programAcademic;
  const campusKey = campusKeyOf(child ?? student.account);
  const admission = student.StudentCurrentAdmission;

  const plans = useLoad('payment options', () => student.getPaymentOption(setOptions));
  const costs = useLoad(`fees of ${studentKey} in ${program?.admissionKey}`, async () => {
    if (!studentKey || !program) return;
    const [fees] = await Promise.all([
      readLevelFees(campusKey, program.key),
      student.fetchCurrentAdmission(studentKey, program.admissionKey),
    ]);
    await student.fetchAllDiscount((discounts) => setPrices({ fees, discounts }));
  });
  const reading = costs.loading || costs.problem ? costs : plans;

  const feesOf = (option: PaymentOption) => (prices ? feesOfPlan(option, prices.fees, admission?.adminFeePeriod) : []);
  const fees = chosen ? feesOf(chosen) : [];

  async function change() {
    if (!admission) return;
    await student.addSchoolFee(fees, admission, student.account, child, (isDone) => {
      if (!isMounted.current) return;
      if (!isDone) return alert(strings('planNotChanged'));
      navigation.goBack();
      params?.getGrandTotal?.();
    });
  }

  const ask = () =>
    alert(
      '',
      strings('changePlan'),
      [
        { text: strings('no'), style: 'cancel' },
        { text: strings('yes'), onPress: () => void change() },
      ],
      { cancelable: false },
    );

  return (
    <Page
      scrolls={false}
      bar={<TitleHeaderBar title={strings('paymentOption')} goBack={navigation.goBack} />}
      footer={
        canBeBilled(fees) &&
        admission && <Button title={strings('confirm')} busy={student.loadingAddSchoolFee} onPress={ask} />
      }
    >
      <List
        {...reading}
        rows={prices && admission ? options : []}
        keyOf={({ key }) => key}
        renderRow={(option) => (
          <PaymentOptionCard
            option={option}
            fees={feesOf(option)}
            discounts={prices?.discounts ?? []}
            selected={option.key === (chosen ?? params?.selectedPaymentOption)?.key}
            onPress={() => setChosen(option)}
          />
        )}
      />
    </Page>
  );
});
