'use dom';
import type { PDFDocumentProxy } from 'pdfjs-dist';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { ViewStyle } from 'react-native';
import { openDocument, type Source } from './openDocument';
import { Sheet } from './Sheet';
import type { PageAsked } from './types';

/** On phones this component runs in a web page of its own, so its callbacks are asynchronous. */
interface Props extends Source {
  scale?: number;
  goTo?: PageAsked;
  label: string;
  onLoaded: (pages: number) => Promise<void>;
  onPage: (page: number) => Promise<void>;
  onPress: () => Promise<void>;
  onFailure: (isBroken: boolean) => Promise<void>;
  /** Style of that web page on phones. */
  dom?: { style: ViewStyle };
}

const EDGE = 12;

/** Names of the library's errors for a file that is no PDF, and for one with a password. */
const UNREADABLE = ['InvalidPDFException', 'PasswordException'];

const sizeOf = (view: HTMLElement | null) => `${view?.clientWidth} ${view?.clientHeight}`;

export default function PdfPages({ load, read, readDecoder, scale = 1, goTo, label, ...tell }: Props) {
  const [file, setFile] = useState<{ pages: PDFDocumentProxy; shape: number }>();
  const [room, setRoom] = useState(0);
  const frame = useRef<HTMLDivElement>(null);
  const page = useRef(0);
  /** The page that `goTo` asked for. It counts as the current one as long as all of it is in view. */
  const asked = useRef(1);
  /** What is in the middle of the screen: a page, and how far down it. */
  const middle = useRef({ at: 0, part: 0 });
  const size = useRef('');

  const open = useEffectEvent(() => openDocument({ load, read, readDecoder }));
  const show = useEffectEvent((pages: PDFDocumentProxy, shape: number) => {
    setFile({ pages, shape });
    void tell.onLoaded(pages.numPages);
    void tell.onPage((page.current = 1));
  });
  const fail = useEffectEvent(({ name }: Error) => void tell.onFailure(UNREADABLE.includes(name)));
  useEffect(() => {
    let isWanted = true;
    const opening = open();
    async function begin() {
      const pages = await (await opening).promise;
      const { width, height } = (await pages.getPage(1)).getViewport({ scale: 1 });
      if (isWanted) show(pages, width / height);
    }
    begin().catch((error) => isWanted && fail(error));
    return () => {
      isWanted = false;
      opening.then((task) => task.destroy()).catch(() => {});
    };
  }, []);

  const sheets = () => Array.from(frame.current?.children ?? []) as HTMLElement[];

  function findPage() {
    const { scrollTop = 0, clientHeight = 0 } = frame.current ?? {};
    // When the window changes, browsers scroll before `keepPlace` has run. That is no reading.
    if (size.current !== sizeOf(frame.current)) return;
    const there = scrollTop + clientHeight / 2;
    const all = sheets();
    const at = Math.max(
      0,
      all.findLastIndex(({ offsetTop }) => offsetTop <= there),
    );
    const sheet = all[at];
    if (!sheet) return;
    middle.current = { at, part: (there - sheet.offsetTop) / sheet.offsetHeight };
    const wanted = all[asked.current - 1];
    const isSeen =
      wanted && wanted.offsetTop >= scrollTop && wanted.offsetTop + wanted.offsetHeight <= scrollTop + clientHeight;
    if (!isSeen) asked.current = 0;
    const now = asked.current || at + 1;
    if (now !== page.current) void tell.onPage((page.current = now));
  }

  const go = useEffectEvent(() => {
    const sheet = goTo && sheets()[goTo.page - 1];
    if (!sheet || !frame.current) return;
    asked.current = goTo.page;
    frame.current.scrollTop = sheet.offsetTop - EDGE;
    findPage();
  });
  useEffect(() => go(), [goTo?.asking]);

  // Keeps the middle of the screen in place when the pages get larger, or the room for them.
  const keepPlace = useEffectEvent(() => {
    const view = frame.current;
    const sheet = sheets()[middle.current.at];
    if (!view || !sheet) return;
    view.scrollTop = sheet.offsetTop + middle.current.part * sheet.offsetHeight - view.clientHeight / 2;
  });
  useLayoutEffect(() => {
    keepPlace();
    const view = frame.current;
    if (view) view.scrollLeft = (view.scrollWidth - view.clientWidth) / 2;
  }, [scale, room]);
  useEffect(() => {
    const observer = new ResizeObserver(([entry]) => {
      size.current = sizeOf(frame.current);
      setRoom(entry?.contentRect.width ?? 0);
      keepPlace();
    });
    if (frame.current) observer.observe(frame.current);
    return () => observer.disconnect();
  }, []);

  return (
    <div
      ref={frame}
      role="region"
      aria-label={label}
      tabIndex={0}
      onScroll={findPage}
      onClick={() => void tell.onPress()}
      style={{ position: 'absolute', inset: 0, overflow: 'auto', padding: EDGE, outlineOffset: -3 }}
    >
      {file &&
        Array.from({ length: file.pages.numPages }, (_, at) => (
          <Sheet key={at} file={file.pages} number={at + 1} scale={scale} room={room} shape={file.shape} />
        ))}
    </div>
  );
}
