// Lays the app's views out with Yoga, the engine that phones use. Letters only have an average width.
import * as fontkit from 'fontkit';
import {
  Align,
  Direction,
  Display,
  Edge,
  FlexDirection,
  Gutter,
  Justify,
  loadYoga,
  MeasureMode,
  Overflow,
  PositionType,
  Wrap,
} from 'yoga-layout/load';

/**
 * Filled by `prepareYoga` and then shared by all phones of this process.
 */
let Yoga, config;
/** Has to be called before the first phone starts. */
export async function prepareYoga() {
  if (Yoga) return;
  Yoga = await loadYoga();
  config = Yoga.Config.create();
  // Yoga rounds places and sizes to half points, and `measureText` rounds its results to the same
  // steps.
  config.setPointScaleFactor(2);
}

/**
 * The keys are the part of a style's name that tells the side: `Left` leads to `marginLeft`,
 * `paddingLeft` and `borderLeftWidth`, and the empty key to plain `margin`.
 */
const EDGES = {
  '': Edge.All,
  Left: Edge.Left,
  Right: Edge.Right,
  Top: Edge.Top,
  Bottom: Edge.Bottom,
  Start: Edge.Start,
  End: Edge.End,
  Horizontal: Edge.Horizontal,
  Vertical: Edge.Vertical,
};
const ALIGN = {
  auto: Align.Auto,
  'flex-start': Align.FlexStart,
  center: Align.Center,
  'flex-end': Align.FlexEnd,
  stretch: Align.Stretch,
  baseline: Align.Baseline,
  'space-between': Align.SpaceBetween,
  'space-around': Align.SpaceAround,
  'space-evenly': Align.SpaceEvenly,
};
const JUSTIFY = {
  'flex-start': Justify.FlexStart,
  center: Justify.Center,
  'flex-end': Justify.FlexEnd,
  'space-between': Justify.SpaceBetween,
  'space-around': Justify.SpaceAround,
  'space-evenly': Justify.SpaceEvenly,
};
const DIRECTION = {
  column: FlexDirection.Column,
  'column-reverse': FlexDirection.ColumnReverse,
  row: FlexDirection.Row,
  'row-reverse': FlexDirection.RowReverse,
};

/**
 * Other names for the same sides. `style` renames them first, so the rest of it knows one name for
 * each. Text always runs in horizontal lines here, so block start is simply the top.
 */
const LOGICAL = {
  marginInline: 'marginHorizontal',
  marginBlock: 'marginVertical',
  marginInlineStart: 'marginStart',
  marginInlineEnd: 'marginEnd',
  marginBlockStart: 'marginTop',
  marginBlockEnd: 'marginBottom',
  paddingInline: 'paddingHorizontal',
  paddingBlock: 'paddingVertical',
  paddingInlineStart: 'paddingStart',
  paddingInlineEnd: 'paddingEnd',
  paddingBlockStart: 'paddingTop',
  paddingBlockEnd: 'paddingBottom',
  insetInlineStart: 'start',
  insetInlineEnd: 'end',
  insetBlockStart: 'top',
  insetBlockEnd: 'bottom',
};

/** Values that Yoga does not understand, such as `calc(100% - 8px)`. A phone ignores them. */
export const refused = new Map();
/**
 * Gives a number, a percentage or `auto` for Yoga, or `undefined` for what is to be left unset.
 * `50%` stays as it is, while `calc(100% - 8px)` is noted in `refused` and dropped.
 */
const size = (name, value) => {
  if (value === undefined || value === null) return undefined;
  if (typeof value === 'number') return Number.isNaN(value) ? undefined : value;
  if (value === 'auto' || /^-?[\d.]+%$/.test(value)) return value;
  if (/^-?[\d.]+(px)?$/.test(value)) {
    // `12px` is noted as well, but is still laid out as 12.
    refused.set(`${name}: ${value}`, true);
    return parseFloat(value);
  }
  refused.set(`${name}: ${value}`, true);
  return undefined;
};

/**
 * Copies an element's style onto its Yoga node. What is not given is not set, so Yoga's own
 * defaults hold for it.
 */
function style(node, props) {
  const p = {};
  for (const name in props) p[LOGICAL[name] ?? name] = props[name];
  const set = (key, method) => {
    const value = size(key, p[key]);
    if (value !== undefined) node[method](value);
  };
  for (const [key, method] of [
    ['width', 'setWidth'],
    ['height', 'setHeight'],
    ['minWidth', 'setMinWidth'],
    ['minHeight', 'setMinHeight'],
    ['maxWidth', 'setMaxWidth'],
    ['maxHeight', 'setMaxHeight'],
    ['flexBasis', 'setFlexBasis'],
  ]) {
    // An `auto` bound is no bound, so it is skipped. Width, height and `flexBasis` do pass `auto`
    // on.
    if (p[key] === 'auto' && /m(in|ax)/.test(key)) continue;
    set(key, method);
  }
  if (p.flex !== undefined && p.flex !== null) node.setFlex(+p.flex);
  if (p.flexGrow !== undefined && p.flexGrow !== null) node.setFlexGrow(+p.flexGrow);
  if (p.flexShrink !== undefined && p.flexShrink !== null) node.setFlexShrink(+p.flexShrink);
  if (p.flexDirection) node.setFlexDirection(DIRECTION[p.flexDirection]);
  if (p.flexWrap)
    node.setFlexWrap({ wrap: Wrap.Wrap, nowrap: Wrap.NoWrap, 'wrap-reverse': Wrap.WrapReverse }[p.flexWrap]);
  if (p.alignItems) node.setAlignItems(ALIGN[p.alignItems]);
  if (p.alignSelf) node.setAlignSelf(ALIGN[p.alignSelf]);
  if (p.alignContent) node.setAlignContent(ALIGN[p.alignContent]);
  if (p.justifyContent) node.setJustifyContent(JUSTIFY[p.justifyContent]);
  if (p.position)
    node.setPositionType(
      { absolute: PositionType.Absolute, static: PositionType.Static }[p.position] ?? PositionType.Relative,
    );
  if (p.display === 'none') node.setDisplay(Display.None);
  if (p.display === 'contents') node.setDisplay(Display.Contents);
  if (p.overflow)
    node.setOverflow({ hidden: Overflow.Hidden, scroll: Overflow.Scroll }[p.overflow] ?? Overflow.Visible);
  if (p.aspectRatio) {
    // `16/9` gives 16 and 9, and a plain 1.5 gets 1 as its second part. `auto` becomes `NaN` and
    // sets nothing.
    const [a, b = 1] = `${p.aspectRatio}`.split('/').map(Number);
    if (a) node.setAspectRatio(a / b);
  }
  for (const [side, edge] of Object.entries(EDGES)) {
    const margin = size('margin', p[`margin${side}`]);
    if (margin !== undefined) node.setMargin(edge, margin);
    const padding = size('padding', p[`padding${side}`]);
    if (padding !== undefined && padding !== 'auto') node.setPadding(edge, padding);
    const border = p[`border${side}Width`];
    if (typeof border === 'number') node.setBorder(edge, border);
    // The offset for `Left` is called `left`, or else `insetLeft`. The empty side stands for
    // `inset`, which holds for all edges.
    const inset = size('inset', side ? (p[side.toLowerCase()] ?? p[`inset${side}`]) : p.inset);
    if (inset !== undefined && inset !== 'auto') node.setPosition(edge, inset);
  }
  for (const [key, gutter] of [
    ['gap', Gutter.All],
    ['rowGap', Gutter.Row],
    ['columnGap', Gutter.Column],
  ]) {
    const gap = size(key, p[key]);
    if (gap !== undefined) node.setGap(gutter, gap);
  }
}

/**
 * Joins all text below a node in reading order, without anything between the parts.
 */
export function textOf(node) {
  if (node.name === 'RCTRawText') return `${node.props.text ?? ''}`;
  return node.children.map(textOf).join('');
}

/** The app's fonts by their names, for the width of letters. */
export const fonts = new Map();
/**
 * Fonts that were opened, by name. A font that is missing or cannot be read is kept as `undefined`
 * and not tried again, so `fonts` has to be filled before a name is first measured.
 */
const opened = new Map();
const known = new Map();

const fontOf = (name) => {
  if (!opened.has(name)) {
    let font;
    try {
      font = fonts.has(name) ? fontkit.openSync(fonts.get(name)) : undefined;
    } catch {}
    opened.set(name, font);
  }
  return opened.get(name);
};

/**
 * Accents, Khmer vowel signs and zero-width characters. They sit on or between other letters and
 * add no width.
 */
const isMark = /[\u0300-\u036f\u17b4-\u17d3\u200b-\u200d]/u;
/**
 * A rough width as a share of the font size, for when no font can tell. `Hi.` comes to 0.66 + 0.3
 * + 0.3 = 1.26.
 */
const guess = (letter) => {
  if (isMark.test(letter)) return 0;
  if (/[iljftI.,:;'!|()\[\] ]/.test(letter)) return 0.3;
  if (/[mwMW@%—]/.test(letter)) return 0.86;
  if (/[A-Z]/.test(letter)) return 0.66;
  if (letter >= '\u1780' && letter <= '\u17ff') return 0.62;
  return letter > '\ue000' ? 1 : 0.54;
};

/** The width of a word in a font of size 1. */
function widthOf(word, name) {
  // Widths are kept for size 1, so one entry serves every font size.
  const key = `${name} ${word}`;
  let width = known.get(key);
  if (width !== undefined) return width;
  const font = fontOf(name);
  try {
    // The font is only used if it has all letters of the word. Otherwise the whole word is
    // guessed, as the glyph for missing letters would give a wrong width.
    if (font && [...word].every((letter) => font.hasGlyphForCodePoint(letter.codePointAt(0))))
      width = font.layout(word).advanceWidth / font.unitsPerEm;
  } catch {}
  width ??= [...word].reduce((sum, letter) => sum + guess(letter), 0);
  known.set(key, width);
  return width;
}

/** The parts of a text with their looks, and the views between them. */
function* pieces(node, look, scale) {
  const { props } = node;
  // What a nested text does not set itself it takes from the text around it.
  const own = {
    size: props.fontSize ?? look.size,
    line: props.lineHeight ?? look.line,
    font: props.fontFamily ?? look.font,
    space: props.letterSpacing ?? look.space,
  };
  if (node.name === 'RCTRawText') yield { ...own, text: `${props.text ?? ''}` };
  else if (!/Text/.test(node.name))
    yield { ...own, width: props.width ?? 16, line: Math.max(own.line ?? 0, props.height ?? 0) };
  else for (const child of node.children) yield* pieces(child, own, scale);
}

/** The phone that is laid out now. People may have chosen larger letters for it, and its bars take room. */
let phone;

/**
 * Breaks a text into lines no wider than `most` and gives the room it takes. `lines` is the full
 * count even when `numberOfLines` shows fewer, and `cut` tells that some are hidden.
 */
export function measureText(node, most) {
  const { props } = node;
  const scale =
    props.allowFontScaling === false ? 1 : Math.min(phone.fontScale, props.maxFontSizeMultiplier || Infinity);
  // A width of 0 or none means no limit. The extra half point keeps a text from breaking over a
  // rounding difference.
  const limit = (most || Infinity) + 0.5;
  let x = 0,
    wide = 0,
    lines = 1,
    high = 0;
  const put = (width, isSpace) => {
    if (x + width > limit && x > 0 && !isSpace) {
      lines++;
      x = 0;
    }
    x += width;
    // Words that are wider than the line are broken.
    while (x > limit && !isSpace && Number.isFinite(limit)) {
      lines++;
      x -= limit;
      wide = limit;
    }
    // Spaces at the end of a line do not make the text wider.
    if (!isSpace) wide = Math.max(wide, x);
  };
  for (const piece of pieces(node, { size: 14 }, scale)) {
    // The tallest piece sets the height of all lines. Without a line height it is 1.2 times the
    // font size: three lines of size 14 take 50.4, rounded up to 50.5.
    high = Math.max(high, (piece.line ?? piece.size * 1.2) * scale);
    if (piece.width !== undefined) {
      put(piece.width);
      continue;
    }
    // The brackets keep the separators in the result, so `a b` gives `a`, a space and `b`.
    // Zero-width spaces count as places to break, which matters for Khmer, written without spaces
    // between words.
    for (const part of piece.text.split(/(\n|[ \u200b]+)/)) {
      if (part === '\n') {
        lines++;
        x = 0;
        continue;
      }
      if (part)
        put(widthOf(part, piece.font) * piece.size * scale + (piece.space ?? 0) * part.length, /^[ \u200b]/.test(part));
    }
  }
  const rows = props.numberOfLines ? Math.min(lines, props.numberOfLines) : lines;
  return {
    width: Math.ceil(Math.min(wide, limit) * 2) / 2,
    height: Math.ceil(rows * high * 2) / 2,
    lines,
    cut: lines > rows,
  };
}

export const isText = (name) => /^(RCTText|RCTSelectableText)$/.test(name);
const isInput = (name) => /TextInput$/.test(name);

/**
 * Makes the Yoga node for a view and those below it. Each pair goes into `made`, where `layOut`
 * later finds the results.
 */
function build(node, made) {
  const yoga = Yoga.Node.create(config);
  made.push([node, yoga]);
  const { name, props } = node;
  style(yoga, props);
  if (/ScrollView$/.test(name)) yoga.setOverflow(Overflow.Scroll);
  if (name === 'AndroidSwitch') {
    yoga.setWidth(47);
    yoga.setHeight(27);
  }
  // Adds the room for the phone's bars to the view's own padding. With padding 16 and a bar of 24,
  // `maximum` gives 24 and the other ways 40. This has to come after `style`, whose padding it
  // replaces.
  if (name === 'RNCSafeAreaView') {
    for (const [edge, how] of Object.entries(props.edges ?? {})) {
      if (how === 'off') continue;
      const side = edge[0].toUpperCase() + edge.slice(1),
        of = /[tb]o/.test(edge) ? 'Vertical' : 'Horizontal';
      const own = size('padding', props[`padding${side}`] ?? props[`padding${of}`] ?? props.padding) ?? 0;
      yoga.setPadding(EDGES[side], how === 'maximum' ? Math.max(own, phone.insets[edge]) : own + phone.insets[edge]);
    }
  }
  if (isText(name) || isInput(name)) {
    // An input has no text below it, so its content, or else its placeholder, is measured as if it
    // were a text.
    const text = isInput(name)
      ? {
          name: 'RCTText',
          props: { ...props, numberOfLines: props.multiline ? props.numberOfLines : 1 },
          children: [{ name: 'RCTRawText', props: { text: props.text || props.placeholder || ' ' }, children: [] }],
        }
      : node;
    // Yoga calls this during the layout, perhaps more than once, with the width it can offer. A
    // node that measures itself may have no children in Yoga, hence the return before the loop
    // below.
    yoga.setMeasureFunc((width, widthMode) => {
      const found = measureText(text, widthMode === MeasureMode.Undefined ? Infinity : width);
      node.family.cut = found.cut;
      return {
        width:
          widthMode === MeasureMode.Exactly
            ? width
            : Math.min(found.width, widthMode === MeasureMode.Undefined ? Infinity : width),
        height: found.height,
      };
    });
    return yoga;
  }
  if (/ModalHostView$/.test(name)) {
    // Modals lie over the whole window, wherever they stand in the tree.
    yoga.setPositionType(PositionType.Absolute);
    // What is in the modal is not built here. `layOut` does it afterwards, with the window as its
    // root.
    made.modals.push(node);
    return yoga;
  }
  // Counted apart from the children, as skipped ones must leave no gap in Yoga's order.
  let at = 0;
  for (const child of node.children) {
    if (child.name === 'RCTRawText') continue;
    yoga.insertChild(build(child, made), at++);
  }
  return yoga;
}

/** Gives each view its place in the window. */
export function layOut(children, on, isHidden = false) {
  // Set first, because `build` and `measureText` read the insets and the font scale from it.
  phone = on;
  const { width, height } = on.window;
  const yoga = Yoga.Node.create(config);
  yoga.setWidth(width);
  yoga.setHeight(height);
  const made = Object.assign([], { modals: [] });
  children.forEach((child, i) => yoga.insertChild(build(child, made), i));
  yoga.calculateLayout(width, height, Direction.LTR);
  // Read out now, since the Yoga nodes are freed below.
  const at = new Map(made.map(([node, own]) => [node, own.getComputedLayout()]));
  // Yoga's places are relative to the parent, so this adds them up from the window down and takes
  // off what was scrolled. In a parent at 100 that is scrolled by 30, a child at 50 stands at 120.
  const settle = (node, x, y, isHidden) => {
    const found = at.get(node);
    // Parts of a text and the contents of modals have no node in this layout.
    if (!found) return;
    // A hidden view hides all that is below it, whatever those views say themselves.
    const hidden = isHidden || node.props.display === 'none';
    node.family.layout = {
      x: found.left,
      y: found.top,
      width: found.width,
      height: found.height,
      pageX: x + found.left,
      pageY: y + found.top,
      hidden,
    };
    const { scroll } = node.family;
    for (const child of node.children)
      settle(child, x + found.left - (scroll?.x ?? 0), y + found.top - (scroll?.y ?? 0), hidden);
  };
  children.forEach((child) => settle(child, 0, 0, isHidden));
  // Yoga's memory lies outside the garbage collector's reach, so the tree is freed by hand.
  yoga.freeRecursive();
  // Comes last, because whether a modal is hidden is only known once `settle` has been there.
  // Modals within modals are reached the same way.
  for (const modal of made.modals) layOut(modal.children, on, modal.family.layout?.hidden);
}
