import { type ComponentProps, type ComponentType, useEffect, useState } from 'react';
import { type ColorValue, type StyleProp, type TextStyle, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { fetchFonts } from '@/platform/fonts';
import { Feather, type FeatherName } from './Feather';

export type { FeatherName };

/** Each of the others brings a font of its own, so it is fetched where one of its icons is first drawn. */
const sets = {
  Feather: async () => ({ default: Feather }),
  AntDesign: () => import('@expo/vector-icons/AntDesign'),
  FontAwesome: () => import('@expo/vector-icons/FontAwesome'),
  FontAwesome5: () => import('@expo/vector-icons/FontAwesome5'),
  Fontisto: () => import('@expo/vector-icons/Fontisto'),
  Ionicons: () => import('@expo/vector-icons/Ionicons'),
  MaterialCommunityIcons: () => import('@expo/vector-icons/MaterialCommunityIcons'),
  MaterialIcons: () => import('@expo/vector-icons/MaterialIcons'),
  SimpleLineIcons: () => import('@expo/vector-icons/SimpleLineIcons'),
};

type Sets = typeof sets;
type NameIn<Set extends keyof Sets> = ComponentProps<Awaited<ReturnType<Sets[Set]>>['default']>['name'];

export type MaterialName = NameIn<'MaterialIcons'>;
/** An icon by its name: Feather's alone, or one of another set. */
export type IconName = FeatherName | { [Set in keyof Sets]: readonly [set: Set, name: NameIn<Set>] }[keyof Sets];

interface Look {
  size?: number;
  color?: ColorValue;
  style?: StyleProp<TextStyle>;
}

/**
 * An icon whose name was stored by the school. Of most sets, browsers only have the icons that are named in the code: see
 * `scripts/icons.mjs`.
 */
interface Stored {
  /** Stands in for one that the set does not have: that would be drawn as a question mark. */
  usual?: string;
}

/** Says nothing to a screen reader: what it stands for is the name of the button around it. */
export function Icon({ name, usual, size = 22, color = THEME.TEXT, style }: Look & Stored & { name: IconName }) {
  const [set, icon] = typeof name === 'string' ? (['Feather', name] as const) : name;
  return (
    <View aria-hidden style={untouched}>
      <FetchedIcon key={set} set={set} name={icon} usual={usual} size={size} color={color} style={style} />
    </View>
  );
}

/** A press belongs to the button around it. One that began before the icon was there would be lost with its place. */
const untouched = { pointerEvents: 'none' } as const;

interface Set {
  getRawGlyphMap: () => object;
}

const known = <Name extends string>(set: Set, name: Name, usual?: string) =>
  usual && !(name in set.getRawGlyphMap()) ? (usual as Name) : name;

type Glyphs = ComponentType<Look & { name: string }> & Set;
const fetched = new Map<keyof Sets, Glyphs>();
const fetching = new Map<keyof Sets, Promise<Glyphs>>();
const PAUSE = 5000;

async function fetchSet(set: keyof Sets): Promise<Glyphs> {
  try {
    const { default: glyphs } = await sets[set]();
    await fetchFonts(glyphs.font);
    fetched.set(set, glyphs as unknown as Glyphs);
    return glyphs as unknown as Glyphs;
  } catch {
    // Until there is a network the places stay empty, and the buttons keep their names.
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
    return fetchSet(set);
  }
}

export function fetchIcons(set: keyof Sets): Promise<Glyphs> {
  const running = fetching.get(set) ?? fetchSet(set);
  fetching.set(set, running);
  return running;
}

function FetchedIcon({ set, usual, ...icon }: Look & Stored & { set: keyof Sets; name: string }) {
  const [Glyph, setGlyph] = useState(() => fetched.get(set));
  useEffect(() => {
    if (!Glyph) void fetchIcons(set).then((glyphs) => setGlyph(() => glyphs));
  }, [Glyph, set]);
  return Glyph ? (
    <Glyph {...icon} name={known(Glyph, icon.name, usual)} />
  ) : (
    <View style={{ width: icon.size, height: icon.size }} />
  );
}
