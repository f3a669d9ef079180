// Draws what the fake phone shows, in a browser: for people who look for a fault.
import { readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

/**
 * Takes a number as 32-bit ARGB: 0x80ff0000 gives rgba(255,0,0,0.502). A string passes as it is,
 * and anything else gives undefined, which `add` leaves out.
 */
const colour = (value) => {
  if (typeof value !== 'number') return typeof value === 'string' ? value : undefined;
  const n = value >>> 0;
  return `rgba(${(n >> 16) & 255},${(n >> 8) & 255},${n & 255},${((n >>> 24) / 255).toFixed(3)})`;
};
/**
 * A bare number needs a unit in CSS; a string such as '50%' and undefined pass unchanged.
 */
const px = (value) => (typeof value === 'number' ? `${value}px` : value);
const escape = (text) => `${text}`.replace(/[&<>]/g, (one) => ({ '&': '&amp;', '<': '&lt;', '>': '&gt;' })[one]);

/**
 * Builds the page as one string. `draw` walks the tree and calls `look` for a box's style and
 * `letters` and `words` for text, while modals gather in a list of their own. The phone is
 * refreshed before any layout is read.
 */
export function html(phone) {
  phone.refresh();
  const look = (node) => {
    const { family, props, name } = node;
    const moved = phone.looks(family);
    const css = [];
    // Drops undefined and null but keeps 0, so an opacity of 0 still hides the view.
    const add = (key, value) => value !== undefined && value !== null && css.push(`${key}:${value}`);
    // Later spread wins: a value from `phone.looks` replaces the prop of the same name.
    const p = { ...props, ...moved };
    add('background-color', colour(p.backgroundColor));
    add('opacity', p.opacity);
    for (const [key, part] of [
      ['borderRadius', 'border-radius'],
      ['borderTopLeftRadius', 'border-top-left-radius'],
      ['borderTopRightRadius', 'border-top-right-radius'],
      ['borderBottomLeftRadius', 'border-bottom-left-radius'],
      ['borderBottomRightRadius', 'border-bottom-right-radius'],
    ])
      add(part, px(p[key]));
    // The empty side must come first: `border-width` sets all four sides, so written later it
    // would undo `border-top-width`.
    for (const side of ['', 'Top', 'Left', 'Right', 'Bottom']) {
      const dash = side ? `-${side.toLowerCase()}` : '';
      if (p[`border${side}Width`]) {
        add(`border${dash}-style`, p.borderStyle ?? 'solid');
        add(`border${dash}-width`, px(p[`border${side}Width`]));
      }
      if (p[`border${side}Color`] !== undefined) add(`border${dash}-color`, colour(p[`border${side}Color`]));
    }
    // Keeps the order of the list, which matters in CSS too: [{translateX: 10}, {rotate: 1.5}]
    // becomes translateX(10px) rotate(1.5rad). Strings such as '45deg' stay as they are.
    if (Array.isArray(p.transform))
      add(
        'transform',
        p.transform
          .map((one) =>
            Object.entries(one)
              .map(
                ([key, value]) =>
                  `${key}(${Array.isArray(value) ? value.join(',') : typeof value === 'number' ? (/translate/.test(key) ? `${value}px` : /rotate/.test(key) ? `${value}rad` : value) : value})`,
              )
              .join(' '),
          )
          .join(' '),
      );
    if (p.overflow === 'hidden' || /ScrollView$/.test(name)) add('overflow', 'hidden');
    add('z-index', p.zIndex);
    if (p.elevation) add('box-shadow', `0 ${p.elevation / 2}px ${p.elevation * 1.5}px rgba(0,0,0,.25)`);
    return css;
  };
  const letters = (props, css = []) => {
    const add = (key, value) => value !== undefined && value !== null && css.push(`${key}:${value}`);
    // A cap of 0 or none means no cap. With a font scale of 2, a cap of 1.5 and size 14, the text
    // is 21px; `allowFontScaling` false keeps it at 14px.
    const big =
      props.allowFontScaling === false ? 1 : Math.min(phone.fontScale, props.maxFontSizeMultiplier || Infinity);
    add('color', colour(props.color));
    add('font-size', px((props.fontSize ?? 14) * big));
    add('line-height', props.lineHeight && px(props.lineHeight * big));
    add('font-family', props.fontFamily && `'${props.fontFamily}'`);
    add('font-weight', props.fontWeight);
    add('font-style', props.fontStyle);
    add('text-align', props.textAlign);
    add('letter-spacing', px(props.letterSpacing));
    add('text-decoration', props.textDecorationLine);
    add('text-transform', props.textTransform);
    add('background-color', colour(props.backgroundColor));
    return css;
  };
  // Text within text becomes nested spans, down to the raw strings, which are escaped here. Any
  // other node inside text is shown as a small mark in its place.
  const words = (node) =>
    node.name === 'RCTRawText'
      ? escape(node.props.text ?? '')
      : /Text/.test(node.name)
        ? `<span style="${letters(node.props).join(';')}">${node.children.map(words).join('')}</span>`
        : '<i>▪</i>';
  // Gives an address the browser can load. Other names go through `phone.resourceFile`, and the
  // file is put into the page as a data URL; undefined makes `draw` paint a grey box.
  const file = (uri) => {
    if (!uri) return undefined;
    if (/^(https?|data|file):/.test(uri)) return uri;
    const name = phone.resourceFile?.(uri);
    if (!name) return undefined;
    const data = readFileSync(name);
    // The first byte decides, not the file's ending; whatever matches none is taken for SVG.
    const type =
      data[0] === 0x89
        ? 'png'
        : data[0] === 0xff
          ? 'jpeg'
          : data[0] === 0x52
            ? 'webp'
            : data[0] === 0x47
              ? 'gif'
              : 'svg+xml';
    return `data:image/${type};base64,${data.toString('base64')}`;
  };
  const modals = [];
  const draw = (node) => {
    const { family, name, props } = node;
    const at = family.layout;
    // An empty string here drops the whole subtree, since children are drawn only from their
    // parent.
    if (!at || at.hidden || (name === 'RNSScreen' && props.activityState === 0)) return '';
    // Of a stack's screens just the last child is drawn. The family is compared as well, so
    // another node object of the same family still counts as the last.
    if (name === 'RNSScreen' && /Stack$/.test(family.parent?.name)) {
      const all = family.parent.current.children;
      if (all.at(-1) !== node && all.at(-1)?.family !== family) return '';
    }
    const css = look(node);
    const parent = family.parent;
    // Children lie inside the parent's div, so its scroll is taken off their place: y 500 in a
    // parent scrolled by 120 gives top 380px.
    const shift = parent?.scroll ?? { x: 0, y: 0 };
    css.push(`left:${at.x - shift.x}px`, `top:${at.y - shift.y}px`, `width:${at.width}px`, `height:${at.height}px`);
    if (/^(RCTText|RCTSelectableText)$/.test(name)) {
      // The clamp goes on the inner div, as `overflow:hidden` cuts at the padding's outer edge: on
      // the padded box, a cut line could show in the bottom padding.
      const clamp = props.numberOfLines
        ? `display:-webkit-box;-webkit-line-clamp:${props.numberOfLines};-webkit-box-orient:vertical;overflow:hidden`
        : '';
      // The order is that of the CSS shorthand, and the most exact prop wins: `paddingVertical` 8
      // with `padding` 4 gives 8px 4px 8px 4px.
      const pad = ['Top', 'Right', 'Bottom', 'Left']
        .map((side) =>
          px(
            props[`padding${side}`] ??
              props[side === 'Top' || side === 'Bottom' ? 'paddingVertical' : 'paddingHorizontal'] ??
              props.padding ??
              0,
          ),
        )
        .join(' ');
      return `<div style="${css.join(';')};padding:${pad};${letters(props).join(';')}"><div class="t" style="${clamp}">${node.children.map(words).join('')}</div></div>`;
    }
    if (/TextInput/.test(name))
      return `<div style="${css.join(';')};outline:1px dotted #88f;${letters(props).join(';')};padding:${px(props.paddingTop ?? props.paddingVertical ?? 0)} ${px(props.paddingLeft ?? props.paddingHorizontal ?? 0)};${props.multiline ? '' : 'display:flex;align-items:center'}"><div class="t">${family.text ? escape(props.secureTextEntry ? '•'.repeat(family.text.length) : family.text) : `<span style="color:${colour(props.placeholderTextColor) ?? '#999'}">${escape(props.placeholder ?? '')}</span>`}</div></div>`;
    if (name === 'AndroidSwitch')
      return `<div style="${css.join(';')};border-radius:14px;background:${props.on || props.value ? '#3a3' : '#aaa'}"></div>`;
    if (name === 'RCTImageView' || /ExpoImage$/.test(name)) {
      // `source` may be one object or a list; `flat` evens this out and the first is used. With
      // none, `uri` is undefined.
      const [source] = [props.source ?? props.src ?? []].flat();
      const uri = file(source?.uri);
      return `<div style="${css.join(';')};background:${uri ? `url('${uri}') center/${{ cover: 'cover', contain: 'contain', stretch: '100% 100%' }[props.resizeMode ?? props.contentFit] ?? 'cover'} no-repeat` : '#ddd'};"></div>`;
    }
    // `picture` fills `shots` before it calls `html`; without that map the view is drawn like any
    // other box.
    if (phone.shots?.has(family.tag))
      return `<div style="${css.join(';')};background:#fff url('${phone.shots.get(family.tag)}') 0 0/100% 100% no-repeat"></div>`;
    if (name === 'RCTModalHostView') {
      // The place is taken before the children are drawn. A modal inside this one then gets a
      // higher index, 100 over 99, and lies on top; pushed afterwards, it would lie beneath.
      const place = modals.push('') - 1;
      modals[place] =
        `<div style="position:fixed;left:0;top:0;width:${phone.window.width}px;height:${phone.window.height}px;z-index:${99 + place}">${node.children.map(draw).join('')}</div>`;
      return '';
    }
    // Comes after the styles from `look`, so it replaces their background colour.
    const gradient =
      /LinearGradient/.test(name) && props.colors
        ? `background:linear-gradient(${props.colors.map(colour).join(',')});`
        : '';
    // SVG content isn't drawn: a hatched box marks its place and the children are left out.
    const svg = /^RNSVGSvgView/.test(name)
      ? 'background:repeating-linear-gradient(45deg,#bbb6,#bbb6 2px,transparent 2px,transparent 5px);'
      : '';
    return `<div style="${css.join(';')};${gradient}${svg}" title="${name}">${svg ? '' : node.children.map(draw).join('')}</div>`;
  };
  const fonts = [...phone.fonts]
    .map(([name, place]) => `@font-face{font-family:'${name}';src:url('file://${place}')}`)
    .join('\n');
  // Must run before `modals` is joined below, because drawing the roots is what fills it.
  const body = [...phone.screen.roots.values()].map((children) => children.map(draw).join('')).join('');
  const { top, bottom, left, right } = phone.insets;
  // The bars' z-index of 999 keeps them above the keyboard at 998 and the modals, which count up
  // from 99.
  const bars = `<div style="position:fixed;z-index:999;left:0;top:0;width:100%;height:${top}px;background:#f0f3"></div><div style="position:fixed;z-index:999;left:0;bottom:0;width:100%;height:${bottom}px;background:#f0f3"></div>${left ? `<div style="position:fixed;z-index:999;left:0;top:0;width:${left}px;height:100%;background:#f0f3"></div>` : ''}${right ? `<div style="position:fixed;z-index:999;right:0;top:0;width:${right}px;height:100%;background:#f0f3"></div>` : ''}${phone.keyboard ? `<div style="position:fixed;z-index:998;left:0;bottom:0;width:100%;height:${phone.keyboard}px;background:#345c;color:#fff">keyboard</div>` : ''}`;
  // With `border-box`, the layout's width and height include border and padding. `.t` goes back to
  // static, so that its parent's padding and centring act on it.
  return `<!doctype html><meta charset=utf8><style>${fonts}\nbody{margin:0;background:#fff;font:14px Roboto,sans-serif;line-height:1.22}div{position:absolute;box-sizing:border-box}.t{position:static;white-space:pre-wrap}</style>${body}${modals.join('')}${bars}`;
}

/** Writes what the phone shows into FILE.png. */
export async function picture(phone, browser, file) {
  // A new map for each picture, so no shot of an earlier one is left over. It has to be full
  // before `html` reads it.
  phone.shots = new Map();
  for (const [tag, page] of phone.pages ?? [])
    phone.shots.set(
      tag,
      await page
        .screenshot()
        .then((data) => `data:image/png;base64,${data.toString('base64')}`)
        .catch(() => ''),
    );
  writeFileSync(`${file}.html`, html(phone));
  const page = await browser.newPage({ viewport: phone.window, deviceScaleFactor: 1.5 });
  await page.goto(`file://${path.resolve(file)}.html`);
  await page.waitForTimeout(150);
  await page.screenshot({ path: `${file}.png` });
  // Closes just the page opened here; the browser belongs to the caller.
  await page.close();
}
