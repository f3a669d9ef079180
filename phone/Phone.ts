import { Device } from './system/Device';
import { scrollTo } from './system/lists';
import { canScroll, type View } from './system/screen';
import { isSeen, isSheet, look, middleOf, type Sight, touchedAt } from './system/sight';
import { isField, isText, textOf } from './system/textSize';

type Text = string | RegExp;

const isRight = (text: Text, shown: unknown) =>
  typeof shown === 'string' && (typeof text === 'string' ? shown.trim() === text : text.test(shown));

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** How long people wait for something to come, in milliseconds. Long enough for a busy machine too. */
const PATIENCE = 15_000;
/** People look before they tap. In the place of their last tap the app ignores them for longer. */
const CALM = { here: 450, elsewhere: 150 };
/** How far people scroll at once. */
const STEP = 200;

const isWithin = (view: View, outer: View): boolean =>
  view === outer || (!!view.parent && isWithin(view.parent, outer));

/** Whether it can't be pressed now, and looks so. */
const isGrey = (view: View): boolean =>
  view.props.accessibilityState?.disabled || (!!view.parent && isGrey(view.parent));

/** Whether a touch on one view is meant for the other. Something else may lie over it, such as a sheet that closes. */
const belongs = (touched: View, view: View) =>
  isWithin(touched, view) || (touched.props.accessible && isWithin(view, touched));

/** A phone in the hands of somebody who uses the app. */
export class Phone extends Device {
  private touched = { x: 0, y: 0 };

  /** Everything on the screen, the foremost last. */
  look = () => {
    this.screen.settle();
    return look(this.screen.views, this, this.keyboard.height, this.animations);
  };

  /** All texts that are in sight. */
  reads() {
    const alerts = this.alerts.map(({ title, message = '' }) => `${title} ${message}`);
    const shown = this.look().filter((sight) => isSeen(sight) && (isText(sight.view) || isField(sight.view)));
    const texts = shown.map(({ view }) => (isText(view) ? textOf(view) : view.text || view.props.placeholder));
    return [...texts, ...alerts].filter(Boolean).join(' | ');
  }

  /** Waits until something is as it should be. */
  private async until<Found>(what: string, find: () => Found): Promise<NonNullable<Found>> {
    for (const end = performance.now() + PATIENCE; ; await pause(40)) {
      const found = find();
      if (found) return found;
      if (performance.now() > end) throw new Error(`${what}. The phone shows: ${this.reads()}`);
    }
  }

  /** Waits until this text is in sight. */
  sees(text: Text) {
    const isThere = () => {
      const shown = this.reads();
      return typeof text === 'string' ? shown.includes(text) : shown.split(' | ').some((one) => text.test(one));
    };
    return this.until(`“${text}” does not come`, isThere);
  }

  private isNamed(name: Text, { view }: Sight) {
    const { accessibilityLabel, placeholder } = view.props;
    return (
      isRight(name, accessibilityLabel) || isRight(name, placeholder) || (isText(view) && isRight(name, textOf(view)))
    );
  }

  /**
   * What has this name, text or placeholder, also if its list has to be scrolled to it. If there are several, it is the
   * foremost, or the next one below something else.
   */
  find(name: Text, below?: Text): Sight | undefined {
    const found = this.look().filter((sight) => this.isNamed(name, sight));
    const edge = below && this.find(below)?.place.y;
    if (edge) return found.find(({ place }) => place.y > edge);
    return found.findLast(isSeen) ?? found.at(-1);
  }

  /** How far down something begins. */
  topOf = (name: Text) => this.find(name)?.place.y;

  /** How far down it ends. */
  bottomOf(name: Text) {
    const { place } = this.find(name) ?? {};
    return place && place.y + place.height;
  }

  /** Waits until something can be touched, and scrolls until then as people do. */
  reach(name: Text, below?: Text) {
    return this.until(`There is no “${name}” to touch`, () => {
      const sight = this.find(name, below);
      if (!sight || isGrey(sight.view) || this.isBusy()) return undefined;
      const place = middleOf(sight.seen);
      const touched = touchedAt(this.look(), place);
      const isHere = Math.hypot(place.x - this.touched.x, place.y - this.touched.y) < 50;
      if (!isSeen(sight) || !touched || !belongs(touched.view, sight.view)) this.scrollTowards(sight.view);
      else if (!isHere || !this.isBusy(CALM.here)) return place;
      return undefined;
    });
  }

  private isBusy(calm = CALM.elsewhere) {
    return this.animations.isMoving || performance.now() - this.changed < calm;
  }

  /** Waits until nothing moves any more. On some pages something always does, such as a clock. */
  async rest() {
    for (const end = performance.now() + 1000; this.isBusy() && performance.now() < end;) await pause(20);
  }

  private scrollTowards(view: View) {
    const list = this.screen.listOf(view);
    if (!list) return;
    const distance = middleOf(this.screen.placeOf(view)).y - middleOf(this.screen.placeOf(list)).y;
    scrollTo(this, list, 0, list.scrolled.y + Math.max(-STEP, Math.min(distance, STEP)));
  }

  /** Touches a place, and lifts the finger after `act`. Tells whether what was touched was there until then. */
  async touch(x: number, y: number, act: () => Promise<unknown> = () => pause(60)) {
    const { view, place } = touchedAt(this.look(), { x, y }) ?? {};
    if (!view || !place) throw new Error(`Nothing takes a touch at ${x}, ${y}`);
    const touch = {
      identifier: 0,
      pageX: x,
      pageY: y,
      locationX: x - place.x,
      locationY: y - place.y,
      target: view.tag,
    };
    const tell = (event: string, touches: readonly object[]) =>
      this.screen.tell(view, event, { ...touch, timestamp: performance.now(), touches, changedTouches: [touch] }, true);
    tell('topTouchStart', [touch]);
    await act();
    const isThere = view.isShown;
    tell('topTouchEnd', []);
    if (isField(view)) this.keyboard.focus(view);
    this.touched = { x, y };
    this.changed = performance.now();
    return isThere;
  }

  /** Taps on what has this name, or answers a question of the system by it. */
  async tap(name: Text, below?: Text): Promise<void> {
    const answer = this.alerts.at(-1)?.buttons.find(({ text }) => isRight(name, text));
    if (answer) {
      this.alerts = this.alerts.slice(0, -1);
      return this.engine.run(answer.press);
    }
    const { x, y } = await this.reach(name, below);
    // Whoever touches something just before the page is drawn anew has to tap again.
    if (!(await this.touch(x, y))) await this.tap(name, below);
  }

  /** Keeps a finger on something while `act` runs. */
  async hold(name: Text, act: () => Promise<unknown>) {
    const { x, y } = await this.reach(name);
    await this.touch(x, y, act);
  }

  /** Types into the field with this placeholder or name. */
  async write(name: Text, text: string) {
    await this.tap(name);
    const field = await this.until(`“${name}” is no field`, () => this.keyboard.field);
    await this.until('The keyboard stays closed', () => this.keyboard.height);
    this.keyboard.write(field, text);
  }

  /** Android's button. It closes the keyboard first, then what lies over the page. */
  async back() {
    const sheet = [...this.screen.all()].findLast(isSheet);
    if (this.keyboard.height) this.keyboard.close();
    else if (sheet) this.screen.tell(sheet, 'topRequestClose', {}, true);
    else this.emit('hardwareBackPress');
    await pause(60);
  }

  /** Scrolls the foremost list down by this height. */
  scroll(height: number) {
    const list = this.look().findLast((sight) => isSeen(sight) && canScroll(sight.view))?.view;
    if (list) scrollTo(this, list, 0, list.scrolled.y + height);
  }

  /** Opens a page that no button leads to. */
  async open(route: string, params?: object) {
    await this.rest();
    this.engine.globals.app.open(route, params);
  }

  /** Goes to another app, and leaves this one running. */
  leave() {
    this.isAway = true;
    this.emit('appStateDidChange', { app_state: 'background' });
  }

  /** Says something, as soon as the app listens. */
  async say(text: string) {
    const hear = await this.until('The app does not listen', () => this.hear);
    hear(text);
  }

  /** Touches a message of the school, which an iPhone shows within the app as long as that is open. */
  async touchMessage(title: string) {
    if (this.system === 'ios' && !this.isAway) return this.tap(title);
    const isThere = () => this.notification?.content.title === title && this.notification;
    const request = await this.until(`No message “${title}” comes`, isThere);
    const { ExpoNotificationsEmitter } = this.engine.globals.expo.modules;
    this.engine.run(() =>
      ExpoNotificationsEmitter.emit('onDidReceiveNotificationResponse', { notification: { request } }),
    );
  }

  /** Holds a code in front of the camera. */
  async scan(data: string) {
    const isCamera = (sight: Sight) => isSeen(sight) && sight.view.name.includes('ExpoCamera');
    const camera = await this.until('No camera is open', () => this.look().findLast(isCamera));
    this.screen.tell(camera.view, 'topBarcodeScanned', { type: 'qr', data });
  }
}
