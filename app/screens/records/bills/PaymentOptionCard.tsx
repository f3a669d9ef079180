import { StyleSheet, View } from 'react-native';
import { asText } from '@/foundation/html/markup';
import type { PaymentDiscount, PaymentOption, TrainingSchoolFee } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { GradientBehind } from '@/ui/GradientBehind';
import { PressArea } from '@/ui/PressArea';
import { Text } from '@/ui/Text';
import { discountText, dollars } from './amounts';

interface Props {
  option: PaymentOption;
  fees: readonly TrainingSchoolFee[];
  discounts: readonly PaymentDiscount[];
  selected: boolean;
  onPress: () => unknown;
}

/** A payment plan with its price. */
export function PaymentOptionCard({ option, fees, discounts, selected, onPress }: Props) {
  // Fees have these names whatever the language of the app. An invoice's lines are known by their type: `isTuition`.
  const named = (name: string) => fees.find(({ fee }) => asText(fee?.name).trim() === name);
  const tuition = named('Tuition Fee');
  const administration = named('Administration Fee');
  const discount =
    tuition && discounts.find(({ payment_option }) => payment_option?.key === tuition.paymentOption?.key);
  const color = selected ? THEME.WHITE : undefined;
  return (
    <PressArea disabled={selected} onPress={onPress} style={({ hovered }) => [styles.card, hovered && styles.hovered]}>
      {selected && <GradientBehind colors={THEME.BLUE_LINE} />}
      <Text kind="heading" color={color}>
        {option.name}
      </Text>
      {tuition && <Fee name={strings('tuitionFee')} text={dollars(tuition.amount)} color={color} />}
      {administration && (
        <Fee name={strings('administrationFee')} text={dollars(administration.amount)} color={color} />
      )}
      {discount && (
        <View style={styles.discount}>
          <Fee name={strings('discount')} text={discountText(discount)} color={color} />
          <Text kind="label" color={color}>
            {discount.name}
          </Text>
          <Text kind="note" color={color}>
            {strings('onTuition')}
          </Text>
        </View>
      )}
      {selected ? (
        <Text kind="label" color={color} style={styles.choice}>
          {strings('planChosen')}
        </Text>
      ) : (
        <Button title={strings('choosePlan')} variant="second" small onPress={onPress} style={styles.choice} />
      )}
    </PressArea>
  );
}

const Fee = ({ name, text, color }: { name: string; text?: string; color?: string }) => (
  <View style={styles.fee}>
    <Text color={color} style={styles.name}>
      {name}
    </Text>
    <Text kind="strong" color={color}>
      {text}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  card: { ...SURFACES.card, overflow: 'hidden', gap: 6, padding: 18 },
  hovered: { boxShadow: SURFACES.floating.boxShadow },
  fee: { flexDirection: 'row', gap: 12 },
  name: { flex: 1 },
  discount: { gap: 2, marginTop: 6, paddingTop: 10, borderTopWidth: 1, borderColor: THEME.BORDER_PRIMARY },
  choice: { alignSelf: 'flex-end', marginTop: 6 },
});
