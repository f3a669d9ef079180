/*
 * Draws the bar below an open book: the children fill the left side, and a round button on the
 * right opens the dictionary. The left side grows even without children, so the button keeps its
 * place for a book that has no sound.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { column } from '@/ui/column';
import { DictionaryIcon } from '@/ui/DictionaryIcon';
import { useAppNavigation } from '@/ui/navigation';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Touchable } from '@/ui/Touchable';

/** The bar below an open book, with the dictionary and the book's sound. */
export function BookBar({ children }: { children?: ReactNode }) {
  const { navigate } = useAppNavigation();
  // The safe area covers the bottom and the sides only; a top inset would add empty space above
  // the row.
  return (
    <SafeAreaContainer edges={['bottom', 'left', 'right']} style={styles.bar}>
      <View style={styles.row}>
        <View style={styles.sound}>{children}</View>
        <Touchable aria-label={strings('dictionary')} onPress={() => navigate('DICTIONARY')} style={styles.dictionary}>
          <DictionaryIcon fill={THEME.WHITE} width={22} height={22} />
        </Touchable>
      </View>
    </SafeAreaContainer>
  );
}

/**
 * `column` is spread first, so the row's own values win where both set the same one. The button's
 * radius is half of its 44, which makes it a circle.
 */
const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE, borderTopWidth: 1, borderColor: THEME.BORDER_COLOR },
  row: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 12,
  },
  sound: { flex: 1 },
  dictionary: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: THEME.TEXT,
  },
});
