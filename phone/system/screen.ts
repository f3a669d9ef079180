import type { Engine, Untyped } from './engine';
import { layOut, type Surface } from './layout';

export interface Box {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Something that stands on the screen, with its latest properties. */
export interface View {
  readonly tag: number;
  readonly name: string;
  /** By this React knows which view an event belongs to. */
  readonly handle: unknown;
  props: Record<string, Untyped>;
  children: readonly View[];
  parent?: View;
  isShown: boolean;
  /** Its place within its parent. */
  box: Box;
  /** How far a list is scrolled. */
  scrolled: { readonly x: number; readonly y: number };
  /** What is typed into a field. */
  text: string;
}

/** React never changes a view. It makes a new version of it, and of all that it stands in. */
interface Version {
  readonly view: View;
  readonly props: View['props'];
  readonly children: Version[];
}

interface Hears {
  onChange: (came: readonly View[], left: readonly View[]) => void;
  onCommand: (view: View, command: string, args: readonly unknown[]) => void;
}

const NOWHERE = { x: 0, y: 0, width: 0, height: 0 };

/** Takes the views from React Native's renderer, and tells it of touches and other events. */
export class Screen {
  views: readonly View[] = [];
  private readonly shown = new Map<number, View>();
  private hear: Untyped = () => {};
  private priority = 0;
  private isLaidOut = true;

  constructor(
    private readonly engine: Engine,
    private readonly surface: Surface,
    private readonly hears: Hears,
  ) {}

  /** All views, from back to front. */
  *all(views = this.views): Generator<View> {
    for (const view of views) {
      yield view;
      yield* this.all(view.children);
    }
  }

  find = (tag: number) => this.shown.get(tag);

  /** Tells the app what has happened to a view. React draws at once what follows from a touch or a key. */
  tell(view: View, event: string, details: object = {}, isByHand = false) {
    this.priority = isByHand ? 1 : 0;
    // React has to hear of the end of each touch, even if the view is gone by then. Otherwise it would ignore the next one.
    this.engine.run(() => this.hear(view.isShown ? view.handle : null, event, { target: view.tag, ...details }));
    this.priority = 0;
  }

  private complete(versions: readonly Version[]) {
    const before = new Set(this.shown.values());
    const came: View[] = [];
    const settle = (version: Version, parent?: View): View => {
      const { view } = version;
      if (view.name === 'RCTRawText' && !parent?.name.includes('Text'))
        this.engine.fail(`“${version.props.text}” stands outside of a Text: Android would close the app`);
      view.props = version.props;
      view.parent = parent;
      view.children = version.children.map((child) => settle(child, view));
      if (!before.delete(view)) came.push(view);
      view.isShown = true;
      this.shown.set(view.tag, view);
      return view;
    };
    this.views = versions.map((version) => settle(version));
    this.isLaidOut = false;
    for (const view of before) {
      view.isShown = false;
      this.shown.delete(view.tag);
    }
    this.engine.later(() => this.hears.onChange(came, [...before]));
  }

  /** Gives all views their places, if anything has changed. */
  settle() {
    if (!this.isLaidOut) layOut(this.views, this.surface);
    this.isLaidOut = true;
  }

  /** Where a view lies on the screen, without the animations. */
  placeOf(view: View): Box {
    this.settle();
    let { x, y } = view.box;
    for (let at = view.parent; at && view.name !== 'RCTModalHostView'; at = at.parent) {
      x += at.box.x - at.scrolled.x;
      y += at.box.y - at.scrolled.y;
      if (at.name === 'RCTModalHostView') break;
    }
    return { ...view.box, x, y };
  }

  /** The list that a view scrolls with. */
  listOf(view: View) {
    let at = view.parent;
    while (at && !canScroll(at)) at = at.parent;
    return at;
  }

  private readonly measuring = {
    measure: ({ view }: Version, answer: Untyped) => {
      const { x, y } = this.placeOf(view);
      answer(view.box.x, view.box.y, view.box.width, view.box.height, x, y);
    },
    measureInWindow: ({ view }: Version, answer: Untyped) => {
      const { x, y, width, height } = this.placeOf(view);
      answer(x, y, width, height);
    },
    measureLayout: ({ view }: Version, from: Version, _fail: unknown, answer: Untyped) => {
      const [place, corner] = [this.placeOf(view), this.placeOf(from.view)];
      answer(place.x - corner.x, place.y - corner.y, place.width, place.height);
    },
  };

  /** What React Native's renderer calls. */
  readonly renderer = {
    ...this.measuring,
    createNode(tag: number, name: string, _root: number, props: object, handle: unknown): Version {
      const view = { tag, name, handle, isShown: false, box: NOWHERE, scrolled: NOWHERE, text: '' };
      return { view: { ...view, props: {}, children: [] }, props: changed({}, props), children: [] };
    },
    // Whoever asks for new children appends them afterwards.
    cloneNodeWithNewChildren: (old: Version): Version => ({ ...old, children: [] }),
    cloneNodeWithNewProps: (old: Version, props: object) => ({ ...old, props: changed(old.props, props) }),
    cloneNodeWithNewChildrenAndProps: (old: Version, props: object): Version => ({
      ...old,
      props: changed(old.props, props),
      children: [],
    }),
    createChildSet: () => [],
    appendChild(parent: Version, child: Version) {
      parent.children.push(child);
      return parent;
    },
    appendChildToSet: (set: Version[], child: Version) => set.push(child),
    completeRoot: (_root: number, versions: readonly Version[]) => this.complete(versions),
    registerEventHandler: (hear: Untyped) => (this.hear = hear),
    setIsJSResponder() {},
    configureNextLayoutAnimation() {},
    findShadowNodeByTag_DEPRECATED: (tag: number) => ({ view: this.find(tag) }),
    setNativeProps: ({ view }: Version, props: object) => {
      Object.assign(view.props, props);
      this.isLaidOut = false;
    },
    dispatchCommand: ({ view }: Version, command: string, args: readonly Untyped[]) =>
      this.engine.later(() => this.hears.onCommand(view, command, args)),
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_getCurrentEventPriority: () => this.priority,
  };

  /** The same for elements, which React Native has taken over from browsers. */
  readonly elements = { ...this.measuring, setNativeProps: this.renderer.setNativeProps, linkRootNode: () => ({}) };
}

/** How far a list can be scrolled. */
export const heightLeft = ({ box, children }: View) => Math.max((children[0]?.box.height ?? 0) - box.height, 0);

/** Whether it is a list that is longer than what can be seen of it. */
export const canScroll = (view: View) => view.name === 'RCTScrollView' && heightLeft(view) > 0;

/** React takes a property away by an empty value. */
function changed(old: View['props'], props: object) {
  const entries = Object.entries({ ...old, ...props }).filter(([, value]) => value !== null && value !== undefined);
  return Object.fromEntries(entries);
}
