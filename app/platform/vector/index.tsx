import { useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import type { XmlAST } from 'react-native-svg';
import type { VectorProps } from './types';

export type * from './types';

type Library = typeof import('react-native-svg');
let fetched: Library | undefined;

const SIGNS: Readonly<Record<string, string>> = { '&lt;': '<', '&gt;': '>', '&amp;': '&' };

/** The library leaves entities such as `&lt;` in texts as they are. */
const readable = (part: XmlAST): XmlAST => ({
  ...part,
  children: part.children.map((child) =>
    typeof child === 'string' ? child.replace(/&\w+;/g, (sign) => SIGNS[sign] ?? sign) : readable(child),
  ),
});

/** Draws an SVG that the app has made. Only its shapes and texts are drawn. */
export function Vector({ svg, ...look }: VectorProps) {
  const [library, setLibrary] = useState(() => fetched);
  useEffect(() => {
    if (library) return;
    import('react-native-svg').then(
      (loaded) => {
        fetched = loaded;
        setLibrary(loaded);
      },
      () => {},
    );
  }, [library]);
  const ast = useMemo(() => library?.parse(svg, readable) ?? null, [library, svg]);
  return library && ast ? (
    <library.SvgAst ast={ast} override={look} />
  ) : (
    <View style={{ width: look.width, height: look.height }} />
  );
}
