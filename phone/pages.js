// Web pages within the app, such as readers of books and PDFs, run in a real browser, and talk with the app as on a phone.
import path from 'node:path';

/**
 * Opens one browser context the size of the phone's window and hangs its functions on the phone,
 * then returns that same phone. `mounted` skips `opensPage` while it is undefined, so this has to
 * finish before the app shows its first web view.
 */
export async function withPages(phone, browser) {
  const context = await browser.newContext({
    viewport: phone.window,
    deviceScaleFactor: 1.5,
    isMobile: true,
    hasTouch: true,
  });
  const pages = (phone.pages = new Map());
  const bundled = path.join(path.dirname(phone.bundle), phone.system === 'ios' ? 'res/www.bundle' : 'www.bundle');
  // Drops whatever comes after the phone has closed. Views named DomWebView get no loading events
  // either, but their `topMessage` passes.
  const send = (family, event, payload) =>
    !phone.isClosed &&
    !(/DomWebView/.test(family.name) && /Loading/.test(event)) &&
    phone.screen.send(family, event, payload);

  // The page is entered in `pages` before it loads, so that `inject` can find it early.
  // `tellPhone` and the init scripts have to be set up before the navigation, because the page's
  // own scripts may use them from their first line.
  phone.opensPage = async (family, props) => {
    const isDom = /DomWebView/.test(family.name);
    const page = await context.newPage();
    pages.set(family.tag, page);
    const { width, height } = family.layout;
    if (width && height) await page.setViewportSize({ width: Math.round(width), height: Math.round(height) });
    page.on('pageerror', (error) => phone.fail('page within the app', error));
    page.on('console', (message) => {
      if (message.type() === 'error') phone.warnings.push(`page within the app: ${message.text()}`);
    });
    page.on('crash', () => phone.fail('page within the app', new Error('crashed')));
    const of = { title: '', url: '', canGoBack: false, canGoForward: false, loading: false, lockIdentifier: 0 };
    await page.exposeFunction('tellPhone', (data) => {
      send(family, 'topMessage', { ...of, url: page.url(), data });
    });
    await page.addInitScript((object) => {
      window.ReactNativeWebView = { postMessage: (data) => window.tellPhone(data), injectedObjectJson: () => object };
    }, props.injectedJavaScriptObject ?? null);
    if (!isDom && props.injectedJavaScriptBeforeContentLoaded)
      await page.addInitScript(props.injectedJavaScriptBeforeContentLoaded);
    const source = props.newSource ?? props.source ?? {};
    send(family, 'topLoadingStart', { ...of, url: source.uri ?? 'about:blank', navigationType: 'other' });
    try {
      if (source.html !== undefined) await page.setContent(source.html);
      else {
        const uri = source.uri
          .replace('file:///android_asset/www.bundle', `file://${bundled}`)
          .replace(/^www\.bundle/, `file://${bundled}`);
        // Only files, this machine, `data` and `about` load. The `[:/]` ends the host name, so a
        // longer name that merely begins with localhost is refused like any other host.
        if (!/^(file|https?:\/\/(127\.0\.0\.1|localhost)[:/]|data|about)/.test(uri))
          throw new Error(`net::ERR_NAME_NOT_RESOLVED ${uri}`);
        await page.goto(uri);
      }
      if (props.injectedJavaScript) await page.evaluate(props.injectedJavaScript).catch(() => {});
      send(family, 'topLoadingFinish', { ...of, url: source.uri ?? 'about:blank', title: await page.title() });
    } catch (error) {
      // Only a note, not a failure of the phone: the app itself hears of it through
      // `topLoadingError` and can show its own message.
      phone.note('page does not load', `${source.uri} ${error.message.split('\n')[0]}`);
      send(family, 'topLoadingError', {
        ...of,
        url: source.uri,
        code: -2,
        description: error.message.split('\n')[0],
        domain: 'WebKit',
      });
    }
  };
  // A script may be asked for before `opensPage` has its page, so this waits up to 100 times 20
  // ms, two seconds, and then gives up silently. Errors that speak of a closed page or a lost
  // context are dropped, as the page may go while the script runs.
  const inject = async (tag, script) => {
    for (let i = 0; i < 100 && !pages.has(tag); i++) await new Promise((resolve) => setTimeout(resolve, 20));
    await pages
      .get(tag)
      ?.evaluate(script)
      .catch((error) => {
        if (!/closed|context/i.test(error.message)) phone.fail('page within the app', error);
      });
  };
  phone.asksView = async (view, name, args) => {
    const tag = view.nativeTag ?? phone.window_.tagOf?.(view);
    if (name === 'injectJavaScript') return inject(tag, args[0]);
    phone.note('view', `${name} ${JSON.stringify(args)}`);
  };
  // Bound before the next assignment hides the class's own method, which still handles all other
  // views and commands.
  const commanded = phone.commanded.bind(phone);
  phone.commanded = (family, command, args) => {
    if (pages.has(family?.tag) && command === 'injectJavaScript') return void inject(family.tag, args[0]);
    if (pages.has(family?.tag) && command === 'reload') return void pages.get(family.tag).reload();
    return commanded(family, command, args);
  };
  /** Touches a link in the page that was opened last. Android does not tell which frame it is for. */
  phone.follows = (url) => {
    const family = phone.screen.families.get([...pages.keys()].at(-1));
    const event = { title: '', url, canGoBack: false, canGoForward: false, loading: false, lockIdentifier: 1 };
    // iOS asks the view through an event, Android calls the module that the app registered, with
    // the name that the view's props carry.
    if (phone.system === 'ios') return send(family, 'topShouldStartLoadWithRequest', { ...event, isTopFrame: true });
    const { messagingModuleName } = family.current.props;
    const { onShouldStartLoadWithRequest: ask } = phone.callable.get('RNCWebViewMessagingModule')();
    ask({ nativeEvent: event, messagingModuleName });
  };
  phone.closesPage = (family) => {
    pages
      .get(family.tag)
      ?.close()
      .catch(() => {});
    // Forgotten at once, while the browser may still be closing it, so that `follows` and `inject`
    // no longer pick this page.
    pages.delete(family.tag);
  };
  return phone;
}
