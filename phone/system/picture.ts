/*
 * Turns the phone's views into a page of HTML and has a browser take its picture. `draw` goes down
 * the tree and makes one `div` for each visible view, placed by the box that the layout has
 * computed, while `cssOf` translates the style properties that browsers share. `picture` stacks
 * the layers: the screen, then the sheets, then the covers for the bars and the keyboard. Texts
 * and styles go through `escape` before they enter the HTML.
 */
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Device } from './Device';
import { builtIn } from './resources';
import type { View } from './screen';
import { isHiddenPage, isList, isSheet, pictureIn } from './sight';
import { fonts, isField, isText } from './textSize';

/**
 * Sizes, margins and flex properties are missing because the box already contains their effect.
 * `text[ADT]` lets `textAlign` through, but not `text`, which is content.
 */
const SAME_IN_BROWSERS = /^(background|border|color|font|letter|line|opacity|padding|text[ADT]|transform|zIndex)/;
/**
 * Numbers under these names stay bare; most others would get 'px'.
 */
const PLAIN_NUMBER = /^(opacity|fontWeight|zIndex|scale.*)$/;

/**
 * Numeric references work in text and in attributes alike: '<' becomes '&#60;'.
 */
const escape = (text: string) => text.replace(/[&<>"]/g, (letter) => `&#${letter.charCodeAt(0)};`);

/**
 * A list is a transform: [{ translateX: 5 }, { rotate: '45deg' }] gives 'translateX(5px)
 * rotate(45deg)', in the same order, since the order changes the result. For colours `>>> 0`
 * removes the sign: -65536 is ffff0000 in hex, and moving the opacity to the end gives
 * '#ff0000ff'.
 */
function cssValue(name: string, value: unknown): string {
  if (Array.isArray(value))
    return value
      .flatMap(Object.entries)
      .map(([move, by]) => `${move}(${cssValue(move, by)})`)
      .join(' ');
  if (typeof value !== 'number' || PLAIN_NUMBER.test(name)) return String(value);
  if (name.startsWith('rotate')) return `${value}rad`;
  // React Native has colours as numbers: the opacity first, then red, green and blue.
  if (/color/i.test(name))
    return `#${(value >>> 0)
      .toString(16)
      .padStart(8, '0')
      .replace(/(..)(.*)/, '$2$1')}`;
  return `${value}px`;
}

const cssOf = (props: View['props']) =>
  Object.entries(props)
    .filter(([name]) => SAME_IN_BROWSERS.test(name))
    .map(
      ([name, value]) => `${name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}:${cssValue(name, value)}`,
    )
    .join(';');

function draw(device: Device, view: View, shots: ReadonlyMap<View, string>): string {
  const { name, props, box, children, scrolled } = view;
  // Modal windows are skipped here because `picture` draws the children of sheets as layers of
  // their own.
  if (name === 'RCTModalHostView' || props.display === 'none' || isHiddenPage(view)) return '';
  // Nested texts become nested spans, so they flow as one paragraph and inherit the outer style.
  const words = (part: View): string =>
    part.name === 'RCTRawText'
      ? escape(String(part.props.text))
      : `<span style="${escape(cssOf(part.props))}">${part.children.map(words).join('')}</span>`;
  const uri = pictureIn(view)?.uri;
  // Web and data addresses stay as they are; any other is looked up among the app's own files.
  const file = uri && !/^(http|data)/.test(uri) ? pathToFileURL(builtIn(device.app, uri)).href : uri;
  // In CSS the later declaration wins, so the order matters: properties replace the border
  // defaults, animated values replace properties, and a page's shot replaces a picture. The solid
  // border style is needed because browsers draw no border without one.
  const css = [
    cssOf({ borderStyle: 'solid', borderWidth: 0, ...props, ...device.animations.lookOf(view) }),
    `left:${box.x}px;top:${box.y}px;width:${box.width}px;height:${box.height}px`,
    (props.overflow === 'hidden' || isList(view)) && 'overflow:hidden',
    file && `background:url('${file}') center/${props.resizeMode ?? props.contentFit ?? 'cover'} no-repeat`,
    shots.has(view) && `background:url('${shots.get(view)}')`,
    name.endsWith('LinearGradient') &&
      `background:linear-gradient(${props.colors.map((colour: number) => cssValue('color', colour))})`,
  ];
  // Scrolled content is moved the opposite way: 120 down gives 'top:-120px', and the hidden
  // overflow of the list cuts off the rest.
  const inner = isText(view)
    ? view.children.map(words).join('')
    : isField(view)
      ? escape(view.text || props.placeholder || '')
      : `<div style="left:${-scrolled.x}px;top:${-scrolled.y}px">${children.map((child) => draw(device, child, shots)).join('')}</div>`;
  return `<div style="${escape(css.filter(Boolean).join(';'))}">${inner}</div>`;
}

/** Writes what the phone shows into `path.png`. */
export async function picture(device: Device, path: string) {
  const { screen, window, insets, keyboard, browser } = device;
  screen.settle();
  const shots = await device.pages.shots();
  // Sheets come after the screen, so they lie on top of it.
  const layers = [screen.views, ...[...screen.all()].filter(isSheet).map(({ children }) => children)];
  // A closed keyboard has height 0, so its cover can't be seen.
  const covers = [
    `top:0;height:${insets.top}px`,
    `bottom:0;height:${insets.bottom}px`,
    `bottom:0;height:${keyboard.height}px`,
  ];
  const faces = [...fonts].map(
    ([name, { file }]) => `@font-face{font-family:'${name}';src:url('${pathToFileURL(file)}')}`,
  );
  const html = `<!doctype html><style>${faces.join('')}
    body { margin: 0; font: 14px sans-serif }
    div { position: absolute; box-sizing: border-box; white-space: pre-wrap }
    .cover { width: 100%; background: #f0f3 }</style>
    ${layers.map((views) => `<div>${views.map((view) => draw(device, view, shots)).join('')}</div>`).join('')}
    ${covers.map((css) => `<div class="cover" style="${css}"></div>`).join('')}`;
  const page = await browser.newPage({ viewport: window, deviceScaleFactor: 2 });
  // From a page without an address, a browser opens no files.
  await page.goto(pathToFileURL(resolve('package.json')).href);
  // Waiting for 'load' gives the pictures time to arrive before the shot.
  await page.setContent(html, { waitUntil: 'load' });
  await page.screenshot({ path: `${path}.png` });
  await page.close();
}
