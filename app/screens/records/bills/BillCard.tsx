import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { toDueDateTime } from '@/foundation/formatUtils';
import type { Invoice, Maybe } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { GradientBehind } from '@/ui/GradientBehind';
import { Fading, Shape } from '@/ui/placeholders/shapes';
import { Text } from '@/ui/Text';

interface Props {
  colors: readonly string[];
  title: string;
  amount?: string;
  /** The amount is not known yet. */
  isAwaited?: boolean;
  children: ReactNode;
}

export const BillCard = ({ colors, title, amount, isAwaited, children }: Props) => (
  <View style={styles.card}>
    <GradientBehind colors={colors} />
    <View style={styles.head}>
      <Text kind="heading" color={THEME.WHITE} style={styles.title}>
        {title}
      </Text>
      {isAwaited ? (
        <Fading>
          <Shape width={72} height={THEME.FONT_H6} />
        </Fading>
      ) : (
        amount && (
          <Text kind="heading" role="none" color={THEME.WHITE}>
            {amount}
          </Text>
        )
      )}
    </View>
    {children}
  </View>
);

export const Line = ({ text }: { text: Maybe<string> }) => text && <Text color={THEME.WHITE}>{text}</Text>;

/** The dates that the bill covers. */
export const periodOf = ({ fromDate, toDate }: Invoice) =>
  `${strings('from')} ${toDueDateTime(fromDate)} ${strings('to')} ${toDueDateTime(toDate)}`;

const styles = StyleSheet.create({
  card: { ...SURFACES.card, overflow: 'hidden', gap: 4, padding: 18 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', gap: 12, marginBottom: 4 },
  title: { flexGrow: 1, flexShrink: 1 },
});
