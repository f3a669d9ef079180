/*
 * Provides the pieces of an exercise in which answers are put on cards: the card, the answer lying
 * on it, the sheet and the chips to choose from. None of them holds state. The caller remembers
 * which card was pressed, opens the sheet through modalRef, marks every chip for that card and
 * passes the chosen answer back as the card's children. After a check, the caller sets isRight and
 * the answer changes its color and gains an icon.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT, CORRECT } from '@/ui/accent';
import { BottomSheet, type SheetHandle } from '@/ui/BottomSheet';
import { IconButton } from '@/ui/Button';
import { type FeatherName, Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

// A card for a question or a group. A press opens a sheet with what can be put there.

interface CardProps {
  icon: FeatherName;
  title?: string;
  disabled?: boolean;
  onPress: () => unknown;
  /** What was put there. */
  children?: ReactNode;
}

/**
 * Any falsy children, such as undefined or false, bring up the "Choose your answer" pill, so a
 * caller can write a condition in front of the answer. An element counts as an answer even if it
 * draws nothing, so the decision has to be made before it is created.
 */
export const BoardCard = ({ icon, title, disabled, onPress, children }: CardProps) => (
  <Touchable disabled={disabled} onPress={onPress} style={({ hovered }) => [styles.card, hovered && styles.hovered]}>
    <View style={styles.row}>
      <Icon name={icon} size={18} color={ACCENT} />
      <Text kind="strong" style={styles.title}>
        {title}
      </Text>
      <Icon name="chevron-right" size={20} color={THEME.SUB_TEXT} />
    </View>
    <Icon name="more-vertical" size={18} color={THEME.SUB_TEXT} />
    <View style={styles.row}>
      <Icon name="arrow-right" size={18} color={THEME.SUB_TEXT} />
      {children || (
        <View style={[styles.pill, styles.title]}>
          <Text color={THEME.SUB_TEXT}>Choose your answer</Text>
        </View>
      )}
    </View>
  </Touchable>
);

/** An answer on its card. `isRight` is set after the board was checked. */
export const Chosen = ({ text, isRight }: { text?: string; isRight?: boolean }) => (
  <View style={[styles.pill, isRight !== undefined && { backgroundColor: isRight ? CORRECT : THEME.COLOR_WRONG }]}>
    <Text kind="strong" color={isRight === undefined ? THEME.TEXT : THEME.WHITE} style={styles.text}>
      {text}
    </Text>
    {isRight !== undefined && (
      <View accessible role="img" aria-label={strings(isRight ? 'rightAnswer' : 'wrongAnswer')}>
        <Icon name={isRight ? 'check' : 'x'} size={18} color={THEME.WHITE} />
      </View>
    )}
  </View>
);

/**
 * The title is used twice: as visible heading and as label of the sheet.
 */
interface SheetProps {
  modalRef: Ref<SheetHandle>;
  title?: string;
  /**
   * The close button does nothing but call this, so the caller has to close the sheet in it, for
   * example through modalRef.
   */
  onClose: () => void;
  children: ReactNode;
}

export const AnswerSheet = ({ modalRef, title, onClose, children }: SheetProps) => (
  <BottomSheet
    hasButton
    modalRef={modalRef}
    label={title}
    HeaderComponent={
      <View style={styles.header}>
        <Text kind="heading" style={styles.title}>
          {title}
        </Text>
        <IconButton icon="x-circle" label={strings('close')} onPress={onClose} />
      </View>
    }
  >
    <View style={styles.chips}>{children}</View>
  </BottomSheet>
);

/**
 * With neither flag set, the answer is free and can be put on the open card.
 */
interface ChipProps {
  text?: string;
  /** It is on the card that the sheet was opened for. */
  isHere?: boolean;
  /** It is on another card. */
  isTaken?: boolean;
  onPress: () => unknown;
}

/**
 * A taken chip is disabled, so an answer can't be moved straight from another card. The chip that
 * is here can still be pressed, and the caller decides what this does. In the style list later
 * entries win, which is why the fill of a chosen chip replaces the tint for hovering.
 */
export const AnswerChip = ({ text, isHere = false, isTaken = false, onPress }: ChipProps) => (
  <Touchable
    aria-selected={isHere}
    disabled={isTaken}
    onPress={onPress}
    style={({ hovered }) => [
      styles.chip,
      hovered && styles.offered,
      isHere && styles.here,
      isTaken && { borderColor: THEME.VIDEO_SUB_TEXT },
    ]}
  >
    <Text color={isHere ? THEME.WHITE : isTaken ? THEME.VIDEO_SUB_TEXT : THEME.TEXT}>{text}</Text>
  </Touchable>
);

/**
 * A long answer wraps inside its pill: maxWidth keeps the pill within the card and flexShrink lets
 * the text give way to the icon beside it. The title style also stretches the placeholder pill
 * over the rest of its row.
 */
const styles = StyleSheet.create({
  card: { gap: 4, padding: 14, ...SURFACES.card },
  hovered: { boxShadow: SURFACES.floating.boxShadow },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 40,
    maxWidth: '100%',
    paddingVertical: 6,
    paddingHorizontal: 16,
    borderRadius: 20,
    backgroundColor: THEME.BACKGROUND_INPUT,
  },
  text: { flexShrink: 1 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 14, paddingLeft: 20 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, padding: 20, paddingTop: 4 },
  chip: {
    justifyContent: 'center',
    maxWidth: '100%',
    minHeight: 44,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: THEME.TEXT,
    borderRadius: 22,
  },
  offered: { backgroundColor: ACCENT_TINT },
  here: { borderColor: ACCENT, backgroundColor: ACCENT },
});
