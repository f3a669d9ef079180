/*
 * Shows one child as a card with two touch areas: the upper one opens the grades, the lower one
 * the child's page. The profile and the online status are followed separately by the same key, and
 * the class is worked out from the profile. Once a class is known, an effect reports it through
 * `onFollow`, and again whenever the class key changes.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { fullName } from '@/foundation/formatUtils';
import { batchOf, type StudentBatch, type StudentProfile } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import { Icon } from '@/ui/Icon';
import { Fading, Row } from '@/ui/placeholders/shapes';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { PersonPhoto } from '@/views/PersonPhoto';
import { useDocument, usePresence } from '@/views/useDocument';

interface Props {
  childKey: string;
  /** Opens the child's grades. */
  onGrades: (child: StudentProfile) => unknown;
  /** Opens the child's own page. */
  onContinue: (child: StudentProfile) => unknown;
  /** Called when the child's class is known. */
  onFollow: (child: StudentProfile, batch: StudentBatch) => unknown;
}

/**
 * A status that is not listed here gives undefined, and the photo then gets no dot colour.
 */
const dots: Readonly<Record<string, string>> = {
  online: THEME.COLOR_CORRECT,
  away: THEME.COLOR_INCORRECT,
  offline: THEME.SUB_TEXT,
};

export function ChildSummaryCard({ childKey, onGrades, onContinue, onFollow }: Props) {
  const child = useDocument(documentIn(studentProfileRef(), childKey));
  const status = usePresence(childKey);
  // Stays empty while the profile is missing, and can stay empty afterwards if no class is found.
  // The card is still drawn then, with `Unknown` as the class and no dot.
  const batch = child && batchOf(child, child.program_academic);
  // An effect event sees the child and batch of the latest render, so the effect below can leave
  // them out of its dependencies.
  const follow = useEffectEvent(() => child && batch && onFollow(child, batch));
  // Depends on the class key alone: a new photo or name in the profile does not report the same
  // class again. The first run usually finds no profile and does nothing. `void` drops the result
  // of onFollow, which React would otherwise take for a cleanup function.
  useEffect(() => void follow(), [batch?.key]);
  // Must stay below the hooks, since React needs the same hooks in the same order on each render.
  if (!child) return <Placeholder />;
  return (
    <View style={styles.card}>
      <Touchable onPress={() => onGrades(child)} style={styles.row}>
        <PersonPhoto fileUrl={child.fileUrl} size={PHOTO} dot={batch && status ? dots[status] : undefined} />
        <View style={sharedStyles.words}>
          <Text kind="heading" numberOfLines={2}>
            {fullName(child)}
          </Text>
          <Text>{batch?.name ? `ថ្នាក់ទី ${batch.name}` : 'Unknown'}</Text>
        </View>
        <Icon name="chevron-right" color={THEME.BG_PRIMARY} />
      </Touchable>
      <Touchable onPress={() => onContinue(child)} style={[styles.row, styles.details]}>
        <Text kind="label" style={styles.grow}>
          {strings('checkDetail')}
        </Text>
        <Icon name="chevron-right" color={THEME.BG_PRIMARY} />
      </Touchable>
    </View>
  );
}

/** As high as the card, or the children below would move under a finger. */
const Placeholder = () => (
  <Fading>
    <View style={styles.card}>
      <View style={[styles.row, styles.empty]}>
        <Row lines={['55%', '35%']} style={styles.shapes} />
      </View>
      <View style={[styles.row, styles.details]} />
    </View>
  </Fading>
);

/**
 * Shared by the photo and the placeholder, so that both change size together.
 */
const PHOTO = 60;

/**
 * `empty` is 60 + 28 = 88 high, which is the photo plus the 14 of padding above and below it.
 * `details` follows `row` in the style arrays, so its `nowrap` and smaller padding win.
 */
const styles = StyleSheet.create({
  card: { ...SURFACES.card, paddingHorizontal: 14 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 14, paddingVertical: 14 },
  shapes: { flex: 1, alignItems: 'center', gap: 14 },
  empty: { minHeight: PHOTO + 28 },
  details: {
    flexWrap: 'nowrap',
    minHeight: 48,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderColor: THEME.BORDER_COLOR,
  },
  grow: { flex: 1 },
});
