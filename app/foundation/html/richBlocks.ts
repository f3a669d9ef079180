/*
 * Turns stored HTML into a list of drawable blocks by reading its texts and tags once, in order,
 * without building a tree. `partsOf` yields the parts, and `Reader` keeps a stack of open
 * elements, each of which inherits look, place, list and target array from the one around it. Text
 * gathers in runs until `endBlock` makes a paragraph of them, with the place of the innermost open
 * element. So `endBlock` has to run before a block element changes the stack, and before a
 * picture, line or row is added, or the text would land in the wrong place or order.
 */
import { openable } from '@/platform/links/openable';
import type { Maybe } from '../records/common';
import { asText, decodeEntities, isBlock, partsOf, type Tag } from './markup';

/** How a piece of a line looks. All other formatting of stored HTML is ignored. */
export interface Look {
  readonly bold?: boolean;
  readonly italic?: boolean;
  readonly underlined?: boolean;
  readonly struck?: boolean;
  readonly raised?: 'sub' | 'sup';
  readonly color?: string;
  readonly background?: string;
  readonly link?: string;
}

export interface Run {
  readonly text: string;
  readonly look: Look;
}

export interface Place {
  readonly heading?: boolean;
  readonly quoted?: boolean;
  readonly align?: 'left' | 'center' | 'right' | 'justify';
  /** The number of lists around it. */
  readonly depth: number;
}

export type Paragraph = Place & { readonly kind: 'text'; readonly runs: readonly Run[]; readonly marker?: string };

export type RichBlock =
  | Paragraph
  | { readonly kind: 'picture'; readonly uri: string; readonly label?: string }
  | { readonly kind: 'row'; readonly cells: readonly (readonly RichBlock[])[] }
  | { readonly kind: 'line' };

interface Element {
  readonly name: string;
  readonly look: Look;
  readonly place: Place;
  /** Where its content is added. Cells of a table each have their own list. */
  readonly blocks: RichBlock[];
  readonly cells?: RichBlock[][];
  /**
   * `items` is counted up in place. Entries share this object with their list, so the count goes
   * on after an entry is closed.
   */
  readonly list?: { readonly ordered: boolean; items: number };
}

const bold = { bold: true };
const italic = { italic: true };
const underlined = { underlined: true };
const struck = { struck: true };
const LOOKS: Readonly<Record<string, Look>> = {
  ...{ b: bold, strong: bold, th: bold, i: italic, em: italic, cite: italic, var: italic },
  ...{ u: underlined, ins: underlined, s: struck, strike: struck, del: struck },
  ...{ sub: { raised: 'sub' }, sup: { raised: 'sup' }, mark: { background: '#fff3a3' } },
};

/**
 * Lets through hex colours, `rgb()`, `hsl()` and plain words. Anything else, such as `url(x)`,
 * gives no colour.
 */
const COLOR = /^(#[\da-f]{3,8}|(rgb|hsl)a?\([\d\s.,%/]+\)|[a-z]+)$/i;
const colorOf = (text = '') => (COLOR.test(text) ? text : undefined);
const ALIGN = /^(left|center|right|justify)$/;
const isAlign = (text = ''): text is NonNullable<Place['align']> => ALIGN.test(text);

const isCell = (name: string) => name === 'td' || name === 'th';

/** Elements that are nested deeper are ignored: nobody writes such a text. */
const DEEPEST = 60;
const SHOWN_PICTURE = /^(https?:|data:image\/)/i;

/**
 * The patterns also match names without a value. Otherwise a long one would be searched again from each of its letters.
 */
function pairs(text: string, pattern: RegExp): Readonly<Record<string, string | undefined>> {
  const found = Array.from(text.matchAll(pattern), ([, name = '', ...values]) => {
    // An empty value such as `alt=""` counts as one. A name without a value gives an empty list,
    // which `flat` drops. Of two equal names the last one stays.
    const value = values.find((each) => each !== undefined);
    return value === undefined ? [] : [[name.toLowerCase(), decodeEntities(value).trim()]];
  });
  return Object.fromEntries(found.flat());
}
export const attributesOf = (text: string) =>
  pairs(text, /([^\s=/"'>]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+)))?/g);
const declarationsOf = (text: string) => pairs(text, /([\w-]+)(?:\s*:\s*([^;]+))?/g);

function lookOf(name: string, attributes: ReturnType<typeof attributesOf>): Look {
  const style = declarationsOf(attributes.style ?? '');
  // A missing declaration becomes the word "undefined" here, which contains neither "underline"
  // nor "line-through".
  const decoration = `${style['text-decoration']} ${style['text-decoration-line']}`;
  const color = colorOf(style.color ?? attributes.color);
  const background = colorOf(style['background-color']);
  const link = name === 'a' && openable(attributes.href);
  return {
    ...LOOKS[name],
    ...(/^(bold|[6-9]00)/.test(style['font-weight'] ?? '') && bold),
    ...(style['font-style'] === 'italic' && italic),
    ...(decoration.includes('underline') && underlined),
    ...(decoration.includes('line-through') && struck),
    ...(color && { color }),
    ...(background && { background }),
    ...(link && { link }),
  };
}

function placeOf(name: string, attributes: ReturnType<typeof attributesOf>, { depth }: Place): Partial<Place> {
  const align = declarationsOf(attributes.style ?? '')['text-align'] ?? attributes.align;
  return {
    ...(/^h[1-6]$/.test(name) && { heading: true }),
    ...(name === 'blockquote' && { quoted: true }),
    ...(/^[uo]l$/.test(name) && { depth: depth + 1 }),
    ...(isAlign(align) && { align }),
  };
}

class Reader {
  readonly blocks: RichBlock[] = [];
  /**
   * Has to come after `blocks`, since the root element adds to that same array. The root stays at
   * index 0 for good, so `current` always exists.
   */
  private readonly open: Element[] = [{ name: '', look: {}, place: { depth: 0 }, blocks: this.blocks }];
  /** The pieces are only joined at the end. A long text that is copied at every piece takes minutes. */
  private runs: { pieces: string[]; look: Look }[] = [];
  /**
   * Waits for the first paragraph that has text. In `<li><p>Two</p>` the `<p>` ends an empty
   * paragraph, which the "2." has to outlast.
   */
  private marker?: string;

  constructor(private readonly breaks: boolean) {}

  private get current() {
    return this.open.at(-1)!;
  }

  addText(text: string) {
    const last = this.runs.at(-1);
    const line = text.replace(/[ \t\r\n\f]+/g, ' ');
    // A blank is dropped at the start of a paragraph and after another blank or a line break, also
    // across runs: `a <b> b</b>` gives "a " and "b".
    const added = !last || /[ \n]$/.test(last.pieces.at(-1) ?? '') ? line.replace(/^ /, '') : line;
    if (!added) return;
    const { look } = this.current;
    if (last?.look === look) last.pieces.push(added);
    else this.runs.push({ pieces: [added], look });
  }

  /** Ends the paragraph. An empty one is left out, so that it makes no gap. */
  endBlock() {
    // Entities are decoded after blanks were collapsed, so `&nbsp;` survives within a line. The
    // trimming below does count it as a blank, so `<p>&nbsp;</p>` gives no paragraph.
    const runs = this.runs.map(({ pieces, look }) => ({ text: decodeEntities(pieces.join('')), look }));
    this.runs = [];
    const last = runs.at(-1);
    if (last) last.text = last.text.trimEnd();
    if (!runs.some(({ text }) => text.trim())) return;
    const { blocks, place } = this.current;
    blocks.push({ kind: 'text', ...place, runs, ...(this.marker && { marker: this.marker }) });
    this.marker = undefined;
  }

  openTag({ name, attributes }: Tag) {
    if (isBlock(name) || isCell(name)) this.endBlock();
    // `br`, `hr` and `img` have no content and no end tag, so they return before anything is put
    // on the stack.
    if (name === 'br') return this.breaks ? this.addBreak() : this.addText(' ');
    if (name === 'hr') return void this.current.blocks.push({ kind: 'line' });
    if (name === 'img') return this.addPicture(attributesOf(attributes));
    if (/^(p|li|tr)$/.test(name) || isCell(name)) this.closeBefore(name);
    if (this.open.length > DEEPEST) return;
    this.enter(name, attributesOf(attributes));
  }

  private enter(name: string, attributes: ReturnType<typeof attributesOf>) {
    const { current } = this;
    const look = lookOf(name, attributes);
    const inner: Element = {
      ...current,
      name,
      // Text with the same look object joins the run before it.
      look: Object.keys(look).length ? { ...current.look, ...look } : current.look,
      place: { ...current.place, ...placeOf(name, attributes, current.place) },
      ...(/^[uo]l$/.test(name) && { list: { ordered: name === 'ol', items: 0 } }),
    };
    if (name === 'li' && inner.list) {
      inner.list.items += 1;
      this.marker = inner.list.ordered ? `${inner.list.items}.` : '•';
    }
    if (name === 'tr') {
      const cells: RichBlock[][] = [];
      // The row is added while still empty, and later cells fill the same array. Its element keeps
      // the surrounding `blocks`, so a table inside a cell puts its rows into that cell.
      current.blocks.push({ kind: 'row', cells });
      return void this.open.push({ ...inner, cells });
    }
    // A cell outside a row gets no list of its own, and its text goes to the surrounding blocks.
    const cell = isCell(name) && current.cells ? { blocks: [] as RichBlock[] } : undefined;
    if (cell) current.cells?.push(cell.blocks);
    this.open.push({ ...inner, ...cell });
  }

  closeTag(name: string) {
    if (isBlock(name) || isCell(name)) this.endBlock();
    // Whatever was opened inside the element is closed with it. An end tag that matches no open
    // element gives -1 and leaves the stack alone.
    const at = this.open.findLastIndex((element) => element.name === name);
    if (at > 0) this.open.length = at;
  }

  /** Closes elements whose end tag may be left out, such as `</li>` before the next `<li>`. */
  private closeBefore(name: string) {
    const at = this.open.findLastIndex((other) => other.name === name || (isCell(name) && isCell(other.name)));
    // Keeps the search within the nearest list or table. With `ol`, `li` and `ul` at 1, 2 and 3, a
    // new `<li>` finds the entry at 2, which is before 3, so the outer entry stays open. Once an
    // inner entry is at 4, the next `<li>` closes that one.
    const around = this.open.findLastIndex((element) => /^([uo]l|table)$/.test(element.name));
    if (at > Math.max(around, 0)) this.open.length = at;
  }

  private addBreak() {
    const pieces = this.runs.at(-1)?.pieces;
    // A break before any text would only make an empty line.
    if (!pieces) return;
    let end = '';
    // `trimEnd` also takes off an earlier line break, so `One<br><br>` stays "One\n". Only pieces
    // at the end are touched, not the whole text, which keeps many breaks quick.
    while (pieces.length && !end) end = (pieces.pop() ?? '').trimEnd();
    pieces.push(`${end}\n`);
  }

  private addPicture({ src = '', alt }: ReturnType<typeof attributesOf>) {
    // Returns before `endBlock`, so a picture that is not shown does not split the paragraph
    // around it.
    if (!SHOWN_PICTURE.test(src)) return;
    this.endBlock();
    this.current.blocks.push({ kind: 'picture', uri: src, ...(alt && { label: alt }) });
  }
}

/**
 * Turns stored HTML into paragraphs, pictures and rows that can be drawn without a browser. `breaks` keeps line breaks
 * within paragraphs.
 */
export function richBlocks(html?: Maybe<string>, breaks = false): readonly RichBlock[] {
  const reader = new Reader(breaks);
  for (const part of partsOf(asText(html))) {
    if (typeof part === 'string') reader.addText(part);
    else if (part.closes) reader.closeTag(part.name);
    else reader.openTag(part);
  }
  // Text after the last block tag, or without any tags, is still waiting in the runs.
  reader.endBlock();
  return reader.blocks;
}
