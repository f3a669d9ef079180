import { useMemo } from 'react';
import type { XmlAST } from 'react-native-svg';
import type { VectorProps } from './types';

export type * from './types';

type Library = typeof import('react-native-svg');
let library: Library | undefined;

/** Loads what draws a `Vector`. */
export async function loadVector() {
  library ??= await import('react-native-svg');
}

const SIGNS: Readonly<Record<string, string>> = { '&lt;': '<', '&gt;': '>', '&amp;': '&' };

/** The library leaves entities such as `&lt;` in texts as they are. */
const readable = (part: XmlAST): XmlAST => ({
  ...part,
  children: part.children.map((child) =>
    typeof child === 'string' ? child.replace(/&\w+;/g, (sign) => SIGNS[sign] ?? sign) : readable(child),
  ),
});

/** Draws an SVG that the app has made, after `loadVector`. Only its shapes and texts are drawn. */
export function Vector({ svg, ...look }: VectorProps) {
  const ast = useMemo(() => library?.parse(svg, readable) ?? null, [svg]);
  return library && <library.SvgAst ast={ast} override={look} />;
}
