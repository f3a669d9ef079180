/*
 * Keeps a graph of animated nodes that the script builds through `module`: nodes refer to each
 * other by tag, and a view is tied to the node that holds its properties. Nothing is pushed to
 * views; `lookOf` works out their properties when asked, going from that node back to the plain
 * values. A started move leaves its value alone until a timer ends it, then sets the target and
 * answers the script. Scrolling writes into its nodes at once. A node has to be created before it
 * is read or set, because an unknown tag throws.
 */
import type { Acts, Engine, Untyped } from './engine';
import type { View } from './screen';

interface Part {
  readonly config: Untyped;
  /**
   * Tags of the nodes that feed this one, in the order of their connection. Only an interpolation
   * reads them, and only the first; other kinds name their inputs in `config`.
   */
  readonly from: number[];
  value: number;
  isHeard?: boolean;
}

interface Move {
  readonly tag: number;
  readonly isEndless: boolean;
  readonly end: (isThere: boolean) => void;
}

/** Plays React Native's animations, which run outside of the app's script. Of each it shows only the begin and the end. */
export class Animations {
  private readonly parts = new Map<number, Part>();
  private readonly moves = new Map<number, Move>();
  /** The animated properties of views, by the tag of the view. */
  private readonly views = new Map<number, number>();
  private lastEnd = 0;
  private scrolled: { view: number; tag: number; path: readonly string[] }[] = [];

  constructor(
    private readonly engine: Engine,
    private readonly emit: (name: string, data: object) => void,
  ) {}

  /** Also for a moment after the end, in which the app does what comes next. */
  get isMoving() {
    // Endless moves do not count, or a spinner would keep this true until the script stops it. A
    // move that ended at 5000 ms keeps it true until 5100 ms.
    return performance.now() - this.lastEnd < 100 || [...this.moves.values()].some(({ isEndless }) => !isEndless);
  }

  private part(tag: number) {
    const part = this.parts.get(tag);
    if (!part) throw new Error(`There is no animated value ${tag}`);
    return part;
  }

  private valueOf(tag: number): Untyped {
    const { config, from, value } = this.part(tag);
    switch (config.type) {
      case 'value':
        return value + (config.offset ?? 0);
      case 'interpolation':
        return interpolate(this.valueOf(from[0] ?? 0), config);
      case 'transform':
        return config.transforms.map(({ property, type, nodeTag, value: fixed }: Untyped) => ({
          [property]: type === 'animated' ? this.valueOf(nodeTag) : fixed,
        }));
      case 'style':
        return this.valuesOf(config.style);
      case 'props':
        // `style` is the tag of another node, whose values belong beside the other properties and
        // not under a `style` key. So it is left out first and then spread over them.
        return { ...this.valuesOf({ ...config.props, style: undefined }), ...this.valueOf(config.props.style) };
      default:
        throw new Error(`Animations of the kind “${config.type}” are not played`);
    }
  }

  private valuesOf(tags: Readonly<Record<string, number | undefined>>) {
    const moving = Object.entries(tags).filter(([, tag]) => tag !== undefined);
    return Object.fromEntries(moving.map(([name, tag]) => [name, this.valueOf(tag ?? 0)]));
  }

  /** The properties of a view that are animated, as they are now. */
  lookOf(view: View): View['props'] {
    const tag = this.views.get(view.tag);
    return tag === undefined ? {} : this.valueOf(tag);
  }

  private set(tag: number, value: number) {
    const part = this.part(tag);
    part.value = value;
    if (part.isHeard) this.emit('onAnimatedValueUpdate', { tag, value, offset: 0 });
  }

  /** Moves what depends on how far a list is scrolled. */
  scroll(view: View, event: object) {
    // One list can drive several values. The path leads into the event: `contentOffset`, `y` takes
    // 120 from `{ contentOffset: { y: 120 } }`.
    for (const { view: list, tag, path } of this.scrolled) {
      if (list === view.tag)
        this.set(
          tag,
          path.reduce((at: Untyped, name) => at[name], event),
        );
    }
  }

  readonly module: Acts = {
    createAnimatedNode: (tag: number, config: Untyped) =>
      this.parts.set(tag, { config, from: [], value: config.value ?? 0 }),
    connectAnimatedNodes: (from: number, to: number) => this.part(to).from.push(from),
    dropAnimatedNode: (tag: number) => this.parts.delete(tag),
    connectAnimatedNodeToView: (tag: number, view: number) => this.views.set(view, tag),
    disconnectAnimatedNodeFromView: (_tag: number, view: number) => this.views.delete(view),
    getValue: (tag: number, answer: Untyped) => answer(this.valueOf(tag)),
    setAnimatedNodeValue: (tag: number, value: number) => this.set(tag, value),
    startListeningToAnimatedNodeValue: (tag: number) => (this.part(tag).isHeard = true),
    stopListeningToAnimatedNodeValue: (tag: number) => (this.part(tag).isHeard = false),
    startAnimatingNode: (id: number, tag: number, config: Untyped, onEnd?: Untyped) => {
      // A value has one move at a time. The older one ends where it is, without jumping to its
      // target, and its callback hears `finished: false`.
      for (const move of this.moves.values()) if (move.tag === tag) move.end(false);
      const end = (finished: boolean) => {
        // Stopping a move does not cancel its timer, so `end` can be called twice. Only the call
        // that still finds the move in the map has an effect.
        if (!this.moves.delete(id)) return;
        this.lastEnd = performance.now();
        if (finished) this.set(tag, config.toValue);
        onEnd?.({ finished, value: this.parts.get(tag)?.value, offset: 0 });
      };
      const isEndless = config.iterations === -1;
      this.moves.set(id, { tag, isEndless, end });
      // Played at 60 frames a second: 30 frames take 500 ms, and a config without frames counts as
      // 24, which is 400 ms.
      const frames = config.frames?.length ?? 24;
      if (!isEndless) this.engine.later(() => end(true), (frames * 1000) / 60);
    },
    stopAnimation: (id: number) => this.moves.get(id)?.end(false),
    addAnimatedEventToView: (view: number, _event: string, { nativeEventPath: path, animatedValueTag: tag }: Untyped) =>
      this.scrolled.push({ view, tag, path }),
    removeAnimatedEventFromView: (view: number, _event: string, tag: number) =>
      (this.scrolled = this.scrolled.filter((one) => one.view !== view || one.tag !== tag)),
  };
}

function interpolate(value: number, { inputRange: from, outputRange: to, extrapolateLeft, extrapolateRight }: Untyped) {
  // Finds the end of the section that holds the value; values outside the range use the first or
  // last section. With input 0, 100, 300 and output 1, 0.5, 0, the value 200 gives section 2,
  // share 0.5 and result 0.25. Without a clamp, 400 gives share 1.5 and -0.25.
  const next = from.findIndex((end: number, i: number) => i > 0 && (value < end || i === from.length - 1));
  let share = (value - from[next - 1]) / (from[next] - from[next - 1]);
  if (extrapolateLeft === 'clamp') share = Math.max(share, 0);
  if (extrapolateRight === 'clamp') share = Math.min(share, 1);
  // Colours and angles show only where they begin and end.
  if (typeof to[next] !== 'number') return share < 0.5 ? to[next - 1] : to[next];
  return to[next - 1] + share * (to[next] - to[next - 1]);
}
