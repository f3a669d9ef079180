import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { openBook } from '@/services/epub';
import { logFailure } from '@/foundation/log';
import { strings } from '@/foundation/translator';
import { BookReader, type Place } from '@/platform/books';
import { files } from '@/platform/files';
import { openLink } from '@/platform/links';
import { IconButton } from '@/ui/Button';
import { Heard } from '@/ui/Heard';
import { PhoneBar } from '@/ui/PhoneBar';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import type { BookViewProps } from './BookView';
import { ReadingOverlay } from './ReadingOverlay';
import { ReadingPlaceholder } from './ReadingPlaceholder';
import { useReadingFile } from './useReadingFile';

async function openBookAt(file: string) {
  const bytes = await files.read(file);
  try {
    return openBook(bytes);
  } catch (error) {
    logFailure('book', error);
    return null;
  }
}

/** Milliseconds to wait after a tap, which may be the first half of a double tap. */
const TAP = 200;

export default function BookPage({ address, look, counts, footer, action, goBack, onPlace }: BookViewProps) {
  const { content: book, problem, refuse, onRetry } = useReadingFile(address, openBookAt);
  const [place, setPlace] = useState<Place>();
  const { shown, setShown, onPress } = useTaps();
  const { top } = useSafeAreaInsets();
  const { flow, fontsize, lineheight, backgroundColor, textColor } = look.settings;

  const isOpen = book && !problem;
  const title = (isOpen && book.title) || strings('document');
  const hasFooter = Boolean(footer && place && isOpen && book.title);
  return (
    <View style={[styles.page, { backgroundColor }]}>
      {textColor === '#fff' && !shown && <PhoneBar look="white" />}
      <SafeAreaContainer
        edges={['top', 'left', 'right', ...(hasFooter ? [] : ['bottom' as const])]}
        style={styles.page}
      >
        <Heard role="heading">{title}</Heard>
        {isOpen ? (
          <BookReader
            sections={book.sections}
            readText={async (path) => book.readText(path)}
            readFile={async (path) => book.readFile(path)}
            look={{ flow, fontSize: fontsize, lineHeight: lineheight, background: backgroundColor, color: textColor }}
            labels={{
              book: title,
              settings: strings('readingSettings'),
              previous: strings('previousPage'),
              next: strings('nextPage'),
            }}
            hasKeys={!shown}
            onPlace={(next) => {
              setPlace(next);
              onPlace?.(next, book.title);
            }}
            onPress={onPress}
            onLink={(link) => void openLink(link)}
            onFailure={() => refuse('missing')}
          />
        ) : (
          <ReadingPlaceholder problem={problem} onRetry={onRetry} goBack={goBack} />
        )}
        {!place && !problem && (
          <IconButton
            icon="arrow-left"
            label={strings('back')}
            color={textColor}
            onPress={goBack}
            style={[styles.back, { top }]}
          />
        )}
        {counts && place && isOpen && (
          <View style={[styles.counter, { top: top + 6, backgroundColor }]}>
            <Text kind="note" color={textColor}>{`${place.page}/${place.total}`}</Text>
          </View>
        )}
      </SafeAreaContainer>
      {hasFooter && footer}
      <ReadingOverlay look={look} shown={shown} onHide={() => setShown(false)} goBack={goBack} action={action} />
    </View>
  );
}

function useTaps() {
  const [shown, setShown] = useState(false);
  const waiting = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(waiting.current), []);
  function onPress() {
    clearTimeout(waiting.current);
    waiting.current = setTimeout(() => setShown((now) => !now), TAP);
  }
  return { shown, setShown, onPress };
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  back: { position: 'absolute', left: 4 },
  counter: {
    position: 'absolute',
    alignSelf: 'center',
    paddingHorizontal: 10,
    borderRadius: 10,
    pointerEvents: 'none',
  },
});
