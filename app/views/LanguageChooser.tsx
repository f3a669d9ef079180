import { StyleSheet, View } from 'react-native';
import { LANGUAGES } from '@/foundation/tables/commonTables';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { Dialog } from '@/ui/Dialog';
import { Icon } from '@/ui/Icon';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Props {
  isShowModalLanguage: boolean;
  language: Language;
  onOpenChooseLanguage: (open: boolean) => void;
  /** Also called for the current language. */
  onChooseLanguage: (language: (typeof LANGUAGES)[number]) => void;
}

export function LanguageChooser({ isShowModalLanguage, language, onOpenChooseLanguage, onChooseLanguage }: Props) {
  const close = () => onOpenChooseLanguage(false);
  const isLastCurrent = LANGUAGES.at(-1)?.key === language;
  return (
    <Dialog
      hasButton
      open={isShowModalLanguage}
      label={strings('chooseLanguage')}
      onClose={close}
      style={styles.window}
    >
      {/* The first control gets the focus, and looks chosen by its frame. So it has to be the current language. */}
      <View style={styles.content}>
        <View style={[styles.languages, isLastCurrent && styles.reversed]}>
          {(isLastCurrent ? [...LANGUAGES].reverse() : LANGUAGES).map((entry) => (
            <Touchable
              key={entry.key}
              aria-selected={entry.key === language}
              onPress={() => onChooseLanguage(entry)}
              style={({ hovered }) => [
                styles.language,
                entry.key === language && styles.current,
                hovered && styles.hovered,
              ]}
            >
              <Picture source={entry.icon} size={50} style={styles.flag} />
              <Text language={entry.key}>{entry.text}</Text>
              {entry.key === language && (
                <View style={styles.check}>
                  <Icon name="check-circle" size={20} color={THEME.LINK} />
                </View>
              )}
            </Touchable>
          ))}
        </View>
        <View style={styles.header}>
          <Text kind="heading" style={styles.title}>
            {strings('chooseLanguage')}
          </Text>
          <IconButton icon="x" label={strings('close')} onPress={close} />
        </View>
      </View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  content: { flexDirection: 'column-reverse' },
  window: { padding: 0, borderRadius: 10 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 6,
    paddingLeft: 18,
    paddingRight: 6,
    borderBottomWidth: 1,
    borderColor: THEME.BORDER_COLOR,
  },
  title: { flex: 1 },
  languages: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, padding: 18 },
  reversed: { flexDirection: 'row-reverse' },
  language: {
    flexGrow: 1,
    flexBasis: 100,
    maxWidth: 150,
    alignItems: 'center',
    gap: 8,
    paddingVertical: 18,
    borderWidth: 1.5,
    borderColor: THEME.BORDER_COLOR,
    borderRadius: THEME.CARD_RADIUS,
  },
  current: { borderColor: THEME.LINK },
  hovered: { backgroundColor: THEME.BACKGROUND },
  flag: { borderRadius: THEME.CARD_RADIUS },
  check: { position: 'absolute', top: 10, right: 10 },
});
