import { files } from '@/platform/files';

/** How sounds of each kind begin, by the ending of their names. */
const KINDS = {
  mp3: /^(ID3|\xff[\xe2\xe3\xf2\xf3\xfa\xfb])/,
  aac: /^\xff[\xf0\xf1\xf8\xf9]/,
  m4a: /^....ftyp/s,
  wav: /^RIFF/,
};

/** Names a stored sound after its kind, and gives its new address. An iPhone would not play it without an ending. */
export async function addEnding(path: string, address: string): Promise<string> {
  const start = String.fromCharCode(...(await files.readPart(address, 0, 12)));
  const [kind] = Object.entries(KINDS).find(([, sign]) => sign.test(start)) ?? [];
  if (!kind) return address;
  await files.rename(path, `${path}.${kind}`);
  return (await files.addressOf(`${path}.${kind}`)) ?? address;
}

/** The address of a stored sound, whatever its kind. */
export async function findSound(path: string): Promise<string | null> {
  const places = [...Object.keys(KINDS).map((kind) => `${path}.${kind}`), path];
  const found = await Promise.all(places.map((place) => files.addressOf(place)));
  return found.find(Boolean) ?? null;
}
