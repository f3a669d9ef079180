'use dom';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ViewStyle } from 'react-native';
import { emptyBook } from './bookPage';
import type { SeenLink } from './links';
import { OpenBook } from './OpenBook';
import type { BookReaderProps, Place } from './types';

/** On phones this component runs in a web page of its own, so its callbacks are asynchronous. */
interface Props extends Pick<BookReaderProps, 'sections' | 'readText' | 'readFile' | 'look' | 'labels' | 'hasKeys'> {
  /** The address of the app's Khmer font. */
  khmerFont?: string;
  onPlace: (place: Place) => Promise<void>;
  onPress: () => Promise<void>;
  onLink: (address: string) => Promise<void>;
  onFailure: () => Promise<void>;
  /** Style of that web page on phones. */
  dom?: { style: ViewStyle; scrollEnabled: boolean };
}

const all = { position: 'absolute', inset: 0, width: '100%', height: '100%', border: 0 } as const;
/**
 * Buttons for keys and screen readers alone: a finger swipes, and taps on the links in the text. Keys can't reach those,
 * since Safari passes no keys out of the frame either.
 *
 * The book takes the focus when it opens, for which phones would draw a frame around it.
 */
const LOOKS = `
  .turn, .link { position: absolute; border: 0; pointer-events: none }
  .turn { bottom: 8px; padding: 8px 12px; border-radius: 8px }
  .turn:not(:focus-visible) { opacity: 0 }
  .link { padding: 0; background: none; outline-offset: 2px }
  @media (pointer: coarse) { .glass { outline: 0 } }`;

export default function BookPages({ look, labels, hasKeys, khmerFont, ...props }: Props) {
  const frame = useRef<HTMLIFrameElement>(null);
  const glass = useRef<HTMLDivElement>(null);
  const [isReady, setReady] = useState(false);
  const [book, setBook] = useState<OpenBook>();
  const [links, setLinks] = useState<readonly SeenLink[]>([]);

  const onPlace = useEffectEvent((place: Place) => void props.onPlace(place));
  const onPress = useEffectEvent(() => void props.onPress());
  const onLink = useEffectEvent((address: string) => void props.onLink(address));
  const begin = useEffectEvent((page: Document, view: HTMLElement) => {
    const { sections, readText, readFile } = props;
    const tell = {
      onPlace: (place: Place) => onPlace(place),
      onPress: () => onPress(),
      onLink: (address: string) => onLink(address),
      onLinks: setLinks,
    };
    return new OpenBook(page, view, { sections, readText, readFile, ...tell }, look);
  });
  const fail = useEffectEvent(() => void props.onFailure());
  useEffect(() => {
    const page = frame.current?.contentDocument;
    const view = glass.current;
    if (!isReady || !page || !view) return;
    const opened = begin(page, view);
    const observer = new ResizeObserver(() => opened.lay());
    observer.observe(view);
    opened.open().then(
      () => setBook(opened),
      () => fail(),
    );
    return () => {
      observer.disconnect();
      opened.close();
    };
  }, [isReady]);

  // On phones `look` is a new object after every change of the app, even when it is equal.
  const lookNow = JSON.stringify(look);
  const layOut = useEffectEvent(() => book?.lay(look));
  useEffect(() => layOut(), [book, lookNow]);
  useEffect(() => {
    if (!hasKeys || !book) return;
    const press = (event: KeyboardEvent) => book.press(event);
    document.addEventListener('keydown', press);
    book.focus();
    return () => document.removeEventListener('keydown', press);
  }, [book, hasKeys]);

  return (
    <div style={{ ...all, overflow: 'hidden', backgroundColor: look.background }}>
      <iframe
        ref={frame}
        title={labels.book}
        tabIndex={-1}
        sandbox="allow-same-origin"
        srcDoc={emptyBook(khmerFont)}
        onLoad={() => setReady(true)}
        style={all}
      />
      <div
        ref={glass}
        className="glass"
        role="button"
        aria-label={labels.settings}
        tabIndex={0}
        style={{ ...all, overflow: 'auto', scrollbarWidth: 'none', outlineOffset: -3 }}
      />
      <style>{LOOKS}</style>
      {links.map((link) => (
        <button
          key={link.key}
          role="link"
          aria-label={link.name}
          className="link"
          style={link.place}
          onClick={() => void book?.goTo(link)}
        />
      ))}
      <button className="turn" style={{ left: 8 }} onClick={() => book?.turn(-1)}>
        {labels.previous}
      </button>
      <button className="turn" style={{ right: 8 }} onClick={() => book?.turn(1)}>
        {labels.next}
      </button>
    </div>
  );
}
