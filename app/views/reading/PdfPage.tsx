/*
 * Shows a document with its zoom, its brightness and a bare view without the header.
 * useReadingFile turns the address into a file, and PdfReader draws it and reports the number of
 * pages and the current page, which feed the header and the progress bar. Orders go the other way,
 * through goTo and scale. A failure in the reader ends in refuse, whose problem puts the
 * placeholder in the reader's place.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { type PageAsked, PdfReader } from '@/platform/pdf';
import { ACCENT } from '@/ui/accent';
import type { SheetHandle } from '@/ui/BottomSheet';
import { Heard } from '@/ui/Heard';
import { PhoneBar } from '@/ui/PhoneBar';
import { ReadingSettingsModal } from '@/ui/ReadingSettingsModal';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { useScreenLight } from '@/ui/useScreenLight';
import { PdfHeader } from './PdfHeader';
import type { PdfViewProps } from './PdfView';
import { ReadingPlaceholder } from './ReadingPlaceholder';
import { useReadingFile } from './useReadingFile';

const ZOOM = { least: 1, most: 3, step: 0.5 };
/**
 * PdfReader takes the address of the file itself, so there is nothing to open here. As this never
 * gives null, a document is called broken only through the reader's onFailure.
 */
const asItIs = async (file: string) => file;

export default function PdfPage({ address, footer, goBack }: PdfViewProps) {
  const { content: file, problem, refuse, onRetry } = useReadingFile(address, asItIs);
  const [page, setPage] = useState(0);
  // While this is 0, the progress bar is left out, which also avoids a division by zero in its
  // width, and step refuses every move.
  const [total, setTotal] = useState(0);
  const [goTo, setGoTo] = useState<PageAsked>();
  const [scale, setScale] = useState(ZOOM.least);
  const [isBare, setBare] = useState(false);
  const settings = useRef<SheetHandle>(null);
  const screenLight = useScreenLight();

  function step(by: 1 | -1) {
    const next = page + by;
    if (next < 1 || next > total) return;
    // Set without waiting for the reader's onPage, so that the header follows at once and the next
    // tap counts from the new page.
    setPage(next);
    // The counter tells two requests for the same page apart. After a step to page 5 and a scroll
    // back to 4, the next step asks for 5 again, but with a higher number.
    setGoTo({ page: next, asking: (goTo?.asking ?? 0) + 1 });
  }
  // Keeps the scale between the limits: at 3, another 0.5 would give 3.5, which is cut back to 3.
  const zoom = (by: number) => setScale((now) => Math.min(Math.max(now + by, ZOOM.least), ZOOM.most));

  // The reader can fail after the file was found, and refuse leaves the content as it is. A file
  // alone is therefore not enough; a problem outweighs it.
  const isOpen = file && !problem;
  return (
    <View style={[styles.page, isBare && styles.dark]}>
      {isBare && <PhoneBar look="white" />}
      <Heard role="heading">{strings('document')}</Heard>
      {isBare ? (
        <SafeAreaContainer edges={['top']} />
      ) : (
        <PdfHeader
          page={page}
          total={total}
          onStep={step}
          onSettings={() => settings.current?.open()}
          goBack={goBack}
        />
      )}
      {total > 0 && (
        <View
          accessible
          role="progressbar"
          aria-label={strings('document')}
          aria-valuenow={page}
          aria-valuemax={total}
          style={styles.track}
        >
          <View style={[styles.done, { width: `${(page / total) * 100}%` }]} />
        </View>
      )}
      {isOpen ? (
        <PdfReader
          address={file}
          label={strings('document')}
          scale={scale}
          goTo={goTo}
          onLoaded={setTotal}
          onPage={setPage}
          onPress={() => setBare(!isBare)}
          onFailure={(isBroken) => (isBroken ? refuse('broken', file) : refuse('missing'))}
        />
      ) : (
        <ReadingPlaceholder problem={problem} onRetry={onRetry} goBack={goBack} />
      )}
      {footer && (
        // Only hidden, so that a sound in it still plays.
        <SafeAreaContainer edges={['bottom', 'left', 'right']} style={[styles.footer, isBare && styles.hidden]}>
          {footer}
        </SafeAreaContainer>
      )}
      <ReadingSettingsModal
        modalRef={settings}
        onzoomOut={() => zoom(-ZOOM.step)}
        onzoomIn={() => zoom(ZOOM.step)}
        {...screenLight}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: THEME.BACKGROUND },
  dark: { backgroundColor: '#000' },
  track: { height: 3, backgroundColor: THEME.BORDER_LIGHT_COLOR },
  done: { height: 3, backgroundColor: ACCENT },
  footer: { backgroundColor: THEME.WHITE, borderTopWidth: 1, borderColor: THEME.BORDER_COLOR },
  hidden: { display: 'none' },
});
