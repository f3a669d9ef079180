import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import subset from 'subset-font';
import { filesIn } from './compress.mjs';

const source = 'node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons';
const fontAwesome = ['Brands', 'Regular', 'Solid'].map((face) => [`FontAwesome5_${face}`, 'FontAwesome5Free']);
const others = ['AntDesign', 'FontAwesome', 'Fontisto', 'Ionicons', 'MaterialCommunityIcons', 'SimpleLineIcons'];
/** Each font with its list of icons. Feather and Material are not reduced, since schools store names of their icons. */
const sets = new Map([...fontAwesome, ...others.map((name) => [name, name])]);

/** Writes the icon fonts with only the icons that are named in the code, in place of thousands. */
export async function writeIcons(folder) {
  const sources = (await filesIn('app')).filter((file) => /\.tsx?$/.test(file));
  const texts = await Promise.all(sources.map((file) => readFile(file, 'utf8')));
  const words = new Set(texts.flatMap((text) => text.match(/(?<=["'])[\w-]+(?=["'])/g) ?? []));
  await mkdir(folder, { recursive: true });
  for (const [font, icons] of sets) {
    const codes = Object.entries(JSON.parse(await readFile(`${source}/glyphmaps/${icons}.json`, 'utf8')));
    const used = codes.flatMap(([name, code]) => (words.has(name) ? code : []));
    const whole = await readFile(`${source}/Fonts/${font}.ttf`);
    const small = await subset(whole, String.fromCodePoint(...used), { targetFormat: 'sfnt' });
    await writeFile(join(folder, `${font}.ttf`), small);
  }
}
