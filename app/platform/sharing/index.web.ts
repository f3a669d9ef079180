import type { Sharing } from './types';

export type * from './types';

/** File types that browsers show themselves, and that can't run code at the app's address. */
const SHOWN = /^(application\/pdf|image\/(png|jpeg|gif|webp)|audio\/|video\/|text\/plain)/;

/** A title may be a path, or lack the extension that a computer needs to open the file. */
function fileName(title: string, type: string): string {
  const name = title.split('/').pop() || 'file';
  const ending = type.split(/[/;+]/)[1];
  return /\.\w+$/.test(name) || !ending ? name : `${name}.${ending}`;
}

function save(address: string, name: string) {
  const link = Object.assign(document.createElement('a'), { href: address, download: name });
  document.body.append(link);
  link.click();
  link.remove();
}

/** An SVG may hold code, which runs when it is opened by itself, but not as the picture of a page. */
function pageWith(drawing: Blob) {
  const page = `<!doctype html><meta name="viewport" content="width=device-width" />
    <img src="${URL.createObjectURL(drawing)}" alt="" style="max-width: 100%" />`;
  return URL.createObjectURL(new Blob([page], { type: 'text/html' }));
}

/** Names of files that a browser shows. */
const HAS_SHOWN = /\.(pdf|png|jpe?g|gif|webp|svg|mp3|m4a|wav|mp4|webm|txt)$/i;

/** Opens an empty page, which tells what it waits for. Null if the browser refuses it. */
function openEmpty(name: string) {
  const page = globalThis.open('', '_blank');
  if (page) page.document.title = page.document.body.textContent = `${name} …`;
  return page;
}

const read = async (address: string) => (await fetch(address)).blob();
const wasClosed = (error: unknown) => error instanceof DOMException && error.name === 'AbortError';

export const sharing: Sharing = {
  async openFile(address, name) {
    // Safari opens another page only during the touch, and never after something was fetched.
    const page = HAS_SHOWN.test(name) ? openEmpty(name) : null;
    const path = await address;
    const file = path && (await read(path).catch(() => null));
    if (!path || !file) {
      page?.close();
      return !path;
    }
    const shown = file.type.startsWith('image/svg') ? pageWith(file) : SHOWN.test(file.type) && path;
    if (shown && page) page.location.replace(shown);
    else if (!shown || !globalThis.open(shown, '_blank')) {
      page?.close();
      save(path, fileName(name, file.type));
    }
    return true;
  },
  async shareFile(address, name) {
    const blob = await read(address);
    const file = new File([blob], fileName(name, blob.type), { type: blob.type });
    try {
      if (navigator.canShare?.({ files: [file] })) return await navigator.share({ files: [file], title: file.name });
    } catch (error) {
      if (wasClosed(error)) return;
    }
    save(address, file.name);
  },
  async shareText(title, text) {
    try {
      if (navigator.canShare?.({ title, text })) {
        await navigator.share({ title, text });
        return 'shared';
      }
    } catch (error) {
      if (wasClosed(error)) return 'shared';
    }
    await navigator.clipboard.writeText(text);
    return 'copied';
  },
};
