import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ExamContent, SectionCopy } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { ACCENT, DEEP_BANNER, HOVERED } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { Scroller } from '@/ui/Scroller';
import { PhoneBar } from '@/ui/PhoneBar';
import { SidePanel } from '@/ui/SidePanel';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import type { Look } from './looks';

const units = { en: { hour: 'hr', minute: 'min' }, kh: { hour: 'ម៉ោង', minute: 'នាទី' } };

/** "1 hr 30 min", "05 min" */
export function durationText(minutes: number): string {
  const { hour, minute } = units[translator.locale];
  const rest = `${String(minutes % 60).padStart(2, '0')} ${minute}`;
  return minutes < 60 ? rest : `${Math.floor(minutes / 60) % 24} ${hour} ${rest}`;
}

interface Props {
  open: boolean;
  onClose: () => void;
  content: ExamContent;
  sections: readonly SectionCopy[];
  /** The index of the current section. */
  selected: number;
  onSection: (place: number) => void;
  look: Look;
}

/** A list of all sections, each of which can be opened. */
export function SectionDrawer({ open, onClose, content, sections, selected, onSection, look }: Props) {
  const { top } = useSafeAreaInsets();
  const { SectionHeader } = look.writing;
  return (
    <SidePanel open={open} onClose={onClose} label={strings('section')}>
      <PhoneBar look="white" />
      <View style={[styles.head, { paddingTop: top + 12 }]}>
        <View style={styles.header}>
          <View style={styles.grow}>
            <Text kind="heading" numberOfLines={2} color={THEME.WHITE}>
              {content.name}
            </Text>
            {content.duration ? <Text color={THEME.WHITE}>{durationText(content.duration)}</Text> : null}
          </View>
          <IconButton icon="x" label={strings('close')} color={THEME.WHITE} onPress={onClose} />
        </View>
      </View>
      <Scroller contentContainerStyle={styles.list}>
        {sections.map((section, place) => (
          <Touchable
            key={section.key}
            aria-selected={place === selected}
            onPress={() => {
              onSection(place);
              onClose();
            }}
            style={({ hovered }) => [styles.row, place === selected && styles.selected, hovered && HOVERED]}
          >
            <SectionHeader section={section} num={place + 1} />
          </Touchable>
        ))}
      </Scroller>
    </SidePanel>
  );
}

const styles = StyleSheet.create({
  head: { paddingBottom: 16, backgroundColor: DEEP_BANNER[0] },
  header: {
    ...column,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 8,
    paddingLeft: THEME.BODY_HORIZONTAL,
    // The cross itself ends in line with the sections.
    paddingRight: THEME.BODY_HORIZONTAL - 10,
  },
  // As high as the cross, so that a title without a time is in line with it.
  grow: { flex: 1, justifyContent: 'center', gap: 4, minHeight: 44 },
  list: { ...column, gap: 10, padding: THEME.BODY_HORIZONTAL },
  row: {
    justifyContent: 'center',
    minHeight: 60,
    padding: 14,
    borderWidth: 1.5,
    borderColor: THEME.WHITE,
    borderRadius: 16,
    backgroundColor: THEME.WHITE,
  },
  selected: { borderColor: ACCENT },
});
