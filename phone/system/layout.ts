import { Direction, Edge, loadYoga, MeasureMode, Overflow, PositionType } from 'yoga-layout/load';
import type { Config, Node, Yoga } from 'yoga-layout/load';
import type { View } from './screen';
import { isList } from './sight';
import { isField, isText, sizeOfField, sizeOfText } from './textSize';
import { applyStyle } from './yogaStyle';

let yoga: Yoga;
let config: Config;

/** Has to be called before a phone starts. */
export async function prepareLayout() {
  if (yoga) return;
  yoga = await loadYoga();
  config = yoga.Config.create();
  config.setPointScaleFactor(2);
}

export interface Surface {
  readonly window: { readonly width: number; readonly height: number };
  /** What the bars of the system cover at each edge. */
  readonly insets: Readonly<Record<'top' | 'right' | 'bottom' | 'left', number>>;
  /** How much larger than usual the letters are, as people may choose for their phone. */
  readonly fontScale: number;
}

/** Sets the place of each view within its parent. */
export function layOut(views: readonly View[], surface: Surface) {
  const { width, height } = surface.window;
  const nodes: [View, Node][] = [];
  const windows: View[] = [];

  function nodeOf(view: View): Node {
    const node = yoga.Node.create(config);
    nodes.push([view, node]);
    applyStyle(node, view.props);
    if (isList(view)) node.setOverflow(Overflow.Scroll);
    if (view.name === 'RNCSafeAreaView') avoidBars(node, view);
    if (isText(view) || isField(view)) {
      node.setMeasureFunc((room, mode) => {
        const most = mode === MeasureMode.Undefined ? Infinity : room;
        const size = (isField(view) ? sizeOfField : sizeOfText)(view, most, surface.fontScale);
        return mode === MeasureMode.Exactly ? { ...size, width: room } : size;
      });
    } else if (view.name === 'RCTModalHostView') {
      // It lies over the whole screen, wherever it stands.
      node.setPositionType(PositionType.Absolute);
      windows.push(view);
    } else view.children.forEach((child, index) => node.insertChild(nodeOf(child), index));
    return node;
  }

  /** Adds the room that the system's bars take to that which the view has anyway. */
  function avoidBars(node: Node, { props }: View) {
    for (const side of ['top', 'right', 'bottom', 'left'] as const) {
      const name = `${side[0]?.toUpperCase()}${side.slice(1)}` as 'Top' | 'Right' | 'Bottom' | 'Left';
      const own = props[`padding${name}`] ?? props.padding ?? 0;
      const how = props.edges?.[side];
      const bar = surface.insets[side];
      if (how && how !== 'off') node.setPadding(Edge[name], how === 'maximum' ? Math.max(own, bar) : own + bar);
    }
  }

  const screen = yoga.Node.create(config);
  screen.setWidth(width);
  screen.setHeight(height);
  views.forEach((view, index) => screen.insertChild(nodeOf(view), index));
  screen.calculateLayout(width, height, Direction.LTR);
  for (const [view, node] of nodes) {
    const { left, top, ...size } = node.getComputedLayout();
    view.box = { x: left, y: top, width: size.width, height: size.height };
  }
  screen.freeRecursive();
  for (const { children } of windows) layOut(children, surface);
}
