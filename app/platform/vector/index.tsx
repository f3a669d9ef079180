import { type ComponentType, useEffect, useState } from 'react';
import { View } from 'react-native';
import type { VectorProps } from './types';

export type * from './types';

type Drawing = ComponentType<Omit<VectorProps, 'svg'> & { xml: string }>;
let fetched: Drawing | undefined;

/** Draws what was computed in the app. Only shapes and texts of it are taken over. */
export function Vector({ svg, ...look }: VectorProps) {
  const [Svg, setSvg] = useState(() => fetched);
  useEffect(() => {
    if (Svg) return;
    import('react-native-svg').then(
      ({ SvgXml }) => {
        fetched = SvgXml;
        setSvg(() => SvgXml);
      },
      () => {},
    );
  }, [Svg]);
  return Svg ? <Svg xml={svg} {...look} /> : <View style={{ width: look.width, height: look.height }} />;
}
