/*
 * Lays a dialog over an open book, with the way back at the top and the settings at the bottom.
 * The settings themselves live in look: a control sends just the fields it changes through
 * look.change, and the result comes back as props that mark the current choice. Whether the panels
 * are drawn and whether they take touches are separate matters, the first decided by useFading,
 * the second by shown alone.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { ReadingSettings } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Button, IconButton } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { driver } from '@/ui/motion';
import { PressArea } from '@/ui/PressArea';
import { BrightnessRow } from '@/ui/readingRows';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { useSheetFocus } from '@/ui/useSheetFocus';
import type { ReadingLook } from './useReadingSettings';

/**
 * A theme sets background and text colour together, so that the two always fit. The chosen swatch
 * is found by comparing the background strings exactly, so they must differ from one another, and
 * the default in useReadingSettings must be spelled as the first one is here.
 */
const themes: readonly Readonly<{ name: TextKey; background: string; text: string }>[] = [
  { name: 'themeWhite', background: '#fff', text: '#2b2b2b' },
  { name: 'themeSepia', background: '#F4ECDF', text: '#2b2b2b' },
  { name: 'themeGrey', background: '#5c5c5a', text: '#fff' },
  { name: 'themeBlack', background: '#000', text: '#fff' },
];

interface Props {
  look: ReadingLook;
  /**
   * The owner should switch this and keep the overlay rendered, because removing the overlay
   * itself would cut off the fade-out.
   */
  shown: boolean;
  onHide: () => void;
  goBack: () => unknown;
  /** A button beside the way back. */
  action?: ReactNode;
}

/**
 * In milliseconds, for either direction. A fade that is turned round halfway starts at the opacity
 * reached and takes the full time again.
 */
const FADE = 500;

/** Lies over a book after a tap, with the way back and the settings. */
export function ReadingOverlay({ look, shown, onHide, goBack, action }: Props) {
  // isThere can outlast shown while the panels fade out. Touches follow shown instead, so a tap
  // during the fade-out already reaches the book and not a vanishing button.
  const { isThere, opacity } = useFading(shown);
  const inFront = useSheetFocus(shown, onHide);
  const { settings, change, brightness, onChangeBrightness } = look;
  return (
    <View {...inFront} style={[styles.overlay, { pointerEvents: shown ? 'auto' : 'none' }]}>
      {isThere && (
        <Animated.View role="dialog" aria-label={strings('readingSettings')} style={[styles.panels, { opacity }]}>
          <PressArea onPress={onHide} style={StyleSheet.absoluteFill} />
          <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.panel}>
            <View style={[styles.row, styles.column]}>
              <IconButton icon="arrow-left" label={strings('back')} onPress={goBack} />
              {action}
            </View>
          </SafeAreaContainer>
          <SafeAreaContainer edges={['bottom', 'left', 'right']} style={[styles.panel, styles.bottom]}>
            <View style={styles.column}>
              <BrightnessRow brightness={brightness} onChangeBrightness={onChangeBrightness} />
              <SizeRow {...settings} onChange={change} />
              <View style={styles.row}>
                {themes.map(({ name, background, text }) => (
                  <Touchable
                    key={name}
                    aria-label={strings(name)}
                    aria-selected={settings.backgroundColor === background}
                    onPress={() => change({ backgroundColor: background, textColor: text })}
                    style={[
                      styles.swatch,
                      { backgroundColor: background },
                      settings.backgroundColor === background && styles.chosen,
                    ]}
                  >
                    <Text kind="strong" color={text}>
                      T
                    </Text>
                  </Touchable>
                ))}
              </View>
              <View style={styles.row}>
                <FlowButton title="Scroll" flow="scrolled" now={settings.flow} onChange={change} />
                <FlowButton title="Paging" flow="paginated" now={settings.flow} onChange={change} />
              </View>
            </View>
          </SafeAreaContainer>
        </Animated.View>
      )}
    </View>
  );
}

interface Changes {
  /**
   * Gets only the fields that change; useReadingSettings merges them over the others.
   */
  onChange: (changes: Partial<ReadingSettings>) => void;
}

/**
 * Each button reckons from the settings it was drawn with: at size 16, the smaller A sends 15 and
 * the larger one 17. Line height moves in steps of 2 and rests at 20. From the default of 30, five
 * presses of the closer lines lead to 20, and a sixth sends 20 again.
 */
const SizeRow = ({ fontsize, lineheight, onChange }: ReadingSettings & Changes) => (
  <View style={styles.row}>
    <SizeButton label="smallerText" sign="−" onPress={() => onChange({ fontsize: fontsize - 1 })}>
      <Text kind="strong" style={{ fontSize: 18 }}>
        A
      </Text>
    </SizeButton>
    <SizeButton label="largerText" sign="+" onPress={() => onChange({ fontsize: fontsize + 1 })}>
      <Text kind="strong" style={{ fontSize: 24 }}>
        A
      </Text>
    </SizeButton>
    <SizeButton
      label="closerLines"
      sign="−"
      onPress={() => onChange({ lineheight: lineheight === 20 ? lineheight : lineheight - 2 })}
    >
      <Icon name="align-justify" size={20} />
    </SizeButton>
    <SizeButton label="widerLines" sign="+" onPress={() => onChange({ lineheight: lineheight + 2 })}>
      <Icon name="align-justify" size={20} />
    </SizeButton>
  </View>
);

interface SizeButtonProps {
  /**
   * Names the button for a screen reader. Both line buttons show the same icon, so without this
   * only the sign would tell them apart.
   */
  label: TextKey;
  sign: string;
  onPress: () => void;
  children: ReactNode;
}

const SizeButton = ({ label, sign, onPress, children }: SizeButtonProps) => (
  <Touchable aria-label={strings(label)} onPress={onPress} style={styles.size}>
    {children}
    <Text kind="strong">{sign}</Text>
  </Touchable>
);

interface FlowButtonProps extends Changes {
  title: string;
  flow: ReadingSettings['flow'];
  /**
   * The flow in force. The button whose own flow equals it is drawn as the main one.
   */
  now: ReadingSettings['flow'];
}

const FlowButton = ({ title, flow, now, onChange }: FlowButtonProps) => (
  <Button
    title={title}
    variant={flow === now ? 'main' : 'second'}
    onPress={() => onChange({ flow })}
    style={styles.grow}
  />
);

/** Fades something in and out, and removes it only after it has disappeared. */
function useFading(shown: boolean) {
  // The function runs on the first render only, so one animated value serves all fades. It starts
  // at 0, so that an overlay that is shown from the beginning fades in as well.
  const [opacity] = useState(() => new Animated.Value(0));
  // What shown was when a fade last ran to its end, and so not changed by one that was
  // interrupted.
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    const fading = Animated.timing(opacity, { toValue: shown ? 1 : 0, duration: FADE, ...driver });
    // Stopping a fade also calls this, with finished false. Without the check, a fade-out cut
    // short by a new tap would record the panels as gone while they are coming back.
    fading.start(({ finished }) => finished && setSeen(shown));
    // Runs before the next fade and when the overlay is removed, so that no animation goes on
    // without its view.
    return () => fading.stop();
  }, [opacity, shown]);
  // shown brings the panels in with the very render that turns it on, while isSeen is still false.
  // After a completed fade-in, isSeen holds them when shown turns false, until the fade-out ends
  // 500 ms later.
  return { opacity, isThere: shown || isSeen };
}

/**
 * The PressArea fills the dialog and is its first child, so it lies beneath both panels and gets
 * only the presses beside them.
 */
const styles = StyleSheet.create({
  overlay: StyleSheet.absoluteFill,
  panels: { flex: 1, justifyContent: 'space-between' },
  panel: { backgroundColor: THEME.WHITE, boxShadow: SURFACES.floating.boxShadow },
  bottom: { borderTopLeftRadius: 20, borderTopRightRadius: 20 },
  column: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: 12, padding: 12 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  grow: { flex: 1 },
  size: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    height: 48,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.BACKGROUND,
  },
  swatch: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: THEME.BORDER_LIGHT_COLOR,
    borderRadius: 24,
  },
  chosen: { borderWidth: 3, borderColor: ACCENT },
});
