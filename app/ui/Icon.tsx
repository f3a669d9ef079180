import { type ComponentProps, type ComponentType, useEffect, useState } from 'react';
import { type ColorValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { THEME } from '@/foundation/theme';
import { fetchFonts } from '@/platform/fonts';
import { untilLineIsFree } from '@/services/turns';
import { Feather, type FeatherName } from './Feather';

export type { FeatherName };

/** Each of the other sets has its own font, which is loaded for the first of its icons. */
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
/** The name of an icon: for Feather the name alone, for other sets with the set. */
export type IconName = FeatherName | { [Set in keyof Sets]: readonly [set: Set, name: NameIn<Set>] }[keyof Sets];

interface Look {
  size?: number;
  color?: ColorValue;
}

/**
 * For icons whose names the school has stored. In browsers, most sets only have the icons that are named in the code:
 * see `scripts/bundler/webFonts.mjs`.
 */
interface Stored {
  /** Replaces an icon that the set does not have, which would be a question mark. */
  usual?: string;
}

interface Props extends Look, Stored {
  name: IconName;
  style?: StyleProp<ViewStyle>;
}

/** Screen readers skip icons: the button around one has a name of its own. */
export function Icon({ name, usual, size = 22, color = THEME.TEXT, style }: Props) {
  const [set, icon] = typeof name === 'string' ? (['Feather', name] as const) : name;
  return (
    <View aria-hidden style={[styles.icon, { minWidth: size, height: size }, style]}>
      <FetchedIcon key={set} set={set} name={icon} usual={usual} size={size} color={color} />
    </View>
  );
}

const styles = StyleSheet.create({
  icon: {
    // The signs of most fonts are higher than their size. What is beside them would move when they arrive.
    alignItems: 'center',
    justifyContent: 'center',
    // Presses go to the button around the icon. One that began before the icon was loaded would be lost when the icon
    // replaces its placeholder.
    pointerEvents: 'none',
  },
});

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
    // Those of the first page come with it. The font of the others is larger than their code, so it takes its own turn.
    const turn = async () => set === 'Feather' || untilLineIsFree();
    await turn();
    const { default: glyphs } = await sets[set]();
    await turn();
    await fetchFonts(glyphs.font);
    fetched.set(set, glyphs as unknown as Glyphs);
    return glyphs as unknown as Glyphs;
  } catch {
    // Without a connection icons stay empty, and loading them is tried again.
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
  return Glyph && <Glyph {...icon} name={known(Glyph, icon.name, usual)} />;
}
