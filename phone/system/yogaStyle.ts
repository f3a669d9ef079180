import { Align, Display, Edge, FlexDirection, Gutter, Justify, Overflow, PositionType, Wrap } from 'yoga-layout/load';
import type { Node } from 'yoga-layout/load';
import type { View } from './screen';

const CHOICES: Record<string, readonly [keyof Node, Record<string, unknown>]> = {
  alignContent: ['setAlignContent', Align],
  alignItems: ['setAlignItems', Align],
  alignSelf: ['setAlignSelf', Align],
  display: ['setDisplay', Display],
  flexDirection: ['setFlexDirection', FlexDirection],
  flexWrap: ['setFlexWrap', Wrap],
  justifyContent: ['setJustifyContent', Justify],
  overflow: ['setOverflow', Overflow],
  position: ['setPositionType', PositionType],
};

const SIZES: Record<string, keyof Node> = {
  aspectRatio: 'setAspectRatio',
  flex: 'setFlex',
  flexBasis: 'setFlexBasis',
  flexGrow: 'setFlexGrow',
  flexShrink: 'setFlexShrink',
  height: 'setHeight',
  maxHeight: 'setMaxHeight',
  maxWidth: 'setMaxWidth',
  minHeight: 'setMinHeight',
  minWidth: 'setMinWidth',
  width: 'setWidth',
};

const GAPS: Record<string, Gutter> = { gap: Gutter.All, rowGap: Gutter.Row, columnGap: Gutter.Column };

const EDGES: Record<string, unknown> = Edge;
const SIDES: Record<string, keyof Node> = { margin: 'setMargin', padding: 'setPadding', border: 'setBorder' };

/** 'space-between' is called SpaceBetween in Yoga. */
const named = (value: string) => value.replace(/(?:^|-)(\w)/g, (_, letter: string) => letter.toUpperCase());

/** Phones ignore other values, such as those that only browsers understand. */
const isLength = (name: string, value: unknown) =>
  typeof value === 'number' ||
  /^-?[\d.]+%$/.test(String(value)) ||
  (value === 'auto' && /^(width|height|flexBasis|margin)/.test(name));

/** Gives the style of a view to Yoga, by which phones lay their views out. */
export function applyStyle(node: Node, props: View['props']) {
  const set = (method: keyof Node, ...args: unknown[]) => (node[method] as (...args: unknown[]) => void)(...args);
  for (const [name, value] of Object.entries(props)) {
    const [setChoice, choices] = CHOICES[name] ?? [];
    const size = SIZES[name];
    const gap = GAPS[name];
    const [, kind = '', side] = /^(margin|padding|border)(\w*?)(?:Width)?$/.exec(name) ?? [];
    const around = SIDES[kind];
    const edge = EDGES[around ? side || 'All' : name === 'inset' ? 'All' : named(name)];
    if (setChoice) set(setChoice, choices?.[named(value)]);
    else if (!isLength(name, value)) continue;
    else if (size) set(size, value);
    else if (gap !== undefined) node.setGap(gap, value);
    else if (edge !== undefined) set(around ?? 'setPosition', edge, value);
  }
}
