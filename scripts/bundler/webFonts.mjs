import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { basename, join } from 'node:path';
import subset from 'subset-font';
import { filesIn } from '../compress.mjs';

const source = 'node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons';
const fontAwesome = ['Brands', 'Regular', 'Solid'].map((face) => [`FontAwesome5_${face}`, 'FontAwesome5Free']);
const others = ['AntDesign', 'FontAwesome', 'Fontisto', 'Ionicons', 'MaterialCommunityIcons', 'SimpleLineIcons'];
/** Each font with its list of icons, of which it keeps those that are named in the code, in place of thousands. */
const sets = new Map([...fontAwesome, ...others.map((name) => [name, name])]);
/** Schools store names of these icons, so all of them stay. */
const wholeSets = ['Feather', 'MaterialIcons'];

/** Phones and tablets draw letters without hints, which make up half of a Khmer font. */
const look = { targetFormat: 'woff2', noHinting: true, preserveNameIds: [13, 14] };

/** All words of the code that could be the name of an icon. */
async function wordsOfCode() {
  const sources = (await filesIn('app')).filter((file) => /\.tsx?$/.test(file));
  const texts = await Promise.all(sources.map((file) => readFile(file, 'utf8')));
  return new Set(texts.flatMap((text) => text.match(/(?<=["'])[\w-]+(?=["'])/g) ?? []));
}

/** Writes all fonts in the form that browsers load, which is a third smaller. */
export async function writeFonts(folder) {
  await mkdir(folder, { recursive: true });
  const write = async (file, letters) => {
    const kept = letters ? {} : { keepAllGlyphs: true };
    const font = await subset(await readFile(file), letters, { ...look, ...kept });
    await writeFile(join(folder, `${basename(file, '.ttf')}.woff2`), font);
  };
  for (const file of await filesIn('app/modules/fonts')) if (file.endsWith('.ttf')) await write(file);
  for (const font of wholeSets) await write(`${source}/Fonts/${font}.ttf`);
  const words = await wordsOfCode();
  for (const [font, icons] of sets) {
    const codes = Object.entries(JSON.parse(await readFile(`${source}/glyphmaps/${icons}.json`, 'utf8')));
    const used = codes.flatMap(([name, code]) => (words.has(name) ? code : []));
    await write(`${source}/Fonts/${font}.ttf`, String.fromCodePoint(...used));
  }
}
