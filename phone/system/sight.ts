import type { Animations } from './animations';
import type { Surface } from './layout';
import type { Box, View } from './screen';

/** Where a view stands, and what can be seen of it. */
export interface Sight {
  readonly view: View;
  readonly place: Box;
  /** The part that no list and no edge of the screen cuts off. Without one, its width or height is 0. */
  readonly seen: Box;
  readonly takesTouch: boolean;
}

export const isList = (view: View) => view.name.endsWith('ScrollView');
export const isSheet = ({ name, props }: View) => name === 'RCTModalHostView' && props.visible !== false;

/** Of the pages that are open, only the last one is in sight, and of the tabs only the active one. */
export const isHiddenPage = (view: View) =>
  view.name === 'RNSScreen' &&
  (view.props.activityState === 0 || (view.parent?.name === 'RNSScreenStack' && view.parent.children.at(-1) !== view));

/** What a picture shows. Other views have none. */
export function pictureIn({ name, props }: View) {
  const isPicture = name === 'RCTImageView' || name.endsWith('ExpoImage');
  return isPicture ? [props.source ?? props.src ?? []].flat()[0] : undefined;
}

/** Everything on the screen, the foremost last. */
export function look(views: readonly View[], { window }: Surface, keyboard: number, animations: Animations) {
  const sights: Sight[] = [];
  const sheets: View[] = [];
  const screen = { x: 0, y: 0, width: window.width, height: window.height - keyboard };

  function walk(view: View, corner: { x: number; y: number }, frame: Box, isOpen = true) {
    const props = { ...view.props, ...animations.lookOf(view) };
    if (isSheet(view)) sheets.push(view);
    if (view.name === 'RCTModalHostView' || props.display === 'none' || props.opacity < 0.05 || isHiddenPage(view))
      return;
    const [right, down] = shiftOf(props.transform);
    const place = { ...view.box, x: corner.x + view.box.x + right, y: corner.y + view.box.y + down };
    const seen = common(place, frame);
    const { pointerEvents = 'auto' } = props;
    sights.push({ view, place, seen, takesTouch: isOpen && /auto|box-only/.test(pointerEvents) });
    const inner = { x: place.x - view.scrolled.x, y: place.y - view.scrolled.y };
    const isCut = isList(view) || props.overflow === 'hidden';
    const areOpen = isOpen && /auto|box-none/.test(pointerEvents);
    for (const child of [...view.children].sort((one, other) => (one.props.zIndex ?? 0) - (other.props.zIndex ?? 0)))
      walk(child, inner, isCut ? seen : frame, areOpen);
  }

  for (const view of views) walk(view, screen, screen);
  // A sheet has a window of its own above everything else, and may open another one.
  for (const sheet of sheets) for (const view of sheet.children) walk(view, screen, screen);
  return sights;
}

function shiftOf(transform: unknown) {
  const moves = Array.isArray(transform) ? transform : [];
  const sum = (name: string) => moves.reduce((all, move) => all + (Number(move[name]) || 0), 0);
  return [sum('translateX'), sum('translateY')] as const;
}

function common(one: Box, other: Box): Box {
  const x = Math.max(one.x, other.x);
  const y = Math.max(one.y, other.y);
  const width = Math.min(one.x + one.width, other.x + other.width) - x;
  const height = Math.min(one.y + one.height, other.y + other.height) - y;
  return { x, y, width: Math.max(width, 0), height: Math.max(height, 0) };
}

export const isSeen = ({ seen }: Sight) => seen.width > 1 && seen.height > 1;

export const middleOf = ({ x, y, width, height }: Box) => ({ x: x + width / 2, y: y + height / 2 });

/** What a finger touches there. */
export const touchedAt = (sights: readonly Sight[], { x, y }: { x: number; y: number }) =>
  sights.findLast(({ view, seen, takesTouch }) => {
    const { hitSlop = 0 } = view.props;
    const more = (side: string) => (typeof hitSlop === 'number' ? hitSlop : (hitSlop[side] ?? 0));
    return (
      takesTouch &&
      seen.width > 0 &&
      seen.height > 0 &&
      x >= seen.x - more('left') &&
      x <= seen.x + seen.width + more('right') &&
      y >= seen.y - more('top') &&
      y <= seen.y + seen.height + more('bottom')
    );
  });
