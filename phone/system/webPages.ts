import { join } from 'node:path';
import type { BrowserContext, Page } from '@playwright/test';
import type { Device } from './Device';
import type { View } from './screen';

/** Shows the web pages within the app, such as those for books, in a real browser. */
export class WebPages {
  private context?: Promise<BrowserContext>;
  private readonly pages = new Map<View, Promise<Page>>();

  constructor(private readonly device: Device) {}

  /** A page that is left while it works has not failed. */
  private fail = (error: Error) => {
    if (!/closed|context/i.test(error.message)) this.device.fail(error);
  };

  /** The page in front. */
  get last() {
    return [...this.pages.values()].at(-1);
  }

  open(view: View) {
    const { browser, window } = this.device;
    this.context ??= browser.newContext({ viewport: window, isMobile: true, hasTouch: true });
    const page = this.context.then((context) => context.newPage());
    this.pages.set(view, page);
    return page.then((opened) => this.load(opened, view)).catch(this.fail);
  }

  private async load(page: Page, view: View) {
    const { screen } = this.device;
    const { props } = view;
    const { width, height } = view.box;
    if (width && height) await page.setViewportSize({ width: Math.round(width), height: Math.round(height) });
    page.on('pageerror', (error) => this.device.fail(error));
    const tell = (event: string, more: object) => screen.tell(view, event, { url: page.url(), ...more });
    await page.exposeFunction('tellApp', (data: string) => tell('topMessage', { data }));
    await page.addInitScript((given) => {
      const { tellApp } = globalThis as unknown as { tellApp: (data: string) => void };
      Object.assign(globalThis, {
        ReactNativeWebView: { postMessage: (data: string) => tellApp(data), injectedObjectJson: () => given },
      });
    }, props.injectedJavaScriptObject);
    // A page of Expo's own gets its script by a command.
    const isOwn = view.name.includes('DomWebView');
    const script = !isOwn && props.injectedJavaScriptBeforeContentLoaded;
    if (script) await page.addInitScript(script);
    const { uri, html } = props.newSource ?? props.source;
    if (html) await page.setContent(html);
    else await page.goto(this.addressOf(uri));
    if (props.injectedJavaScript) await page.evaluate(props.injectedJavaScript);
    if (!isOwn) tell('topLoadingFinish', { title: await page.title(), loading: false });
  }

  /** Pages that are part of the app lie among its files. */
  private addressOf(uri: string) {
    const folder = join(this.device.app, this.device.system === 'ios' ? 'res/www.bundle' : 'www.bundle');
    return uri.replace(/^(file:\/\/\/android_asset\/)?www\.bundle/, `file://${folder}`);
  }

  /** Touches a link in the page that was opened last. Android does not tell which frame of the page it is for. */
  follow(url: string) {
    const view = [...this.pages.keys()].at(-1);
    if (!view) throw new Error('No web page is open');
    const event = { url, loading: false, lockIdentifier: 1 };
    if (this.device.system === 'ios')
      return this.device.screen.tell(view, 'topShouldStartLoadWithRequest', { ...event, isTopFrame: true });
    const { messagingModuleName } = view.props;
    const details = { nativeEvent: event, messagingModuleName };
    this.device.call('RNCWebViewMessagingModule', 'onShouldStartLoadWithRequest', details);
  }

  /** Runs a script in the page that belongs to a view. */
  async run(view: View, script: string) {
    const page = await this.pages.get(view);
    await page?.evaluate(script).catch(this.fail);
  }

  /** Pictures of all pages. */
  async shots() {
    const all = [...this.pages].map(async ([view, page]) => {
      const picture = await (await page).screenshot();
      return [view, `data:image/png;base64,${picture.toString('base64')}`] as const;
    });
    return new Map(await Promise.all(all));
  }

  async leave(view: View) {
    const page = await this.pages.get(view);
    this.pages.delete(view);
    await page?.close();
  }

  async close() {
    await (await this.context)?.close();
  }
}
