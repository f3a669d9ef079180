import type { Disk, DownloadOptions, Files } from './types';

/** A download that stood still for this long has failed. */
const PATIENCE = 30_000;

interface Answer {
  readonly ok: boolean;
  readonly status: number;
  readonly headers: { get(name: string): string | null };
  readonly body: ReadableStream<Uint8Array<ArrayBuffer>> | null;
}

type Fetch = (address: string, request: { headers?: Record<string, string>; signal: AbortSignal }) => Promise<Answer>;

/** Adds `download` to a disk. */
export function withDownloads(disk: Disk, fetch: Fetch): Files {
  /** Tells whether the file is whole now. If not, its part is of no use. */
  async function fetchPart(address: string, part: string, { resume, onProgress }: DownloadOptions): Promise<boolean> {
    const known = resume ? await disk.sizeOf(part) : 0;
    const clock = new AbortController();
    let timer = setTimeout(() => clock.abort(), PATIENCE);
    try {
      const headers = resume ? { Range: `bytes=${known}-` } : undefined;
      const answer = await fetch(address, { headers, signal: clock.signal });
      if (resume && answer.status === 416) {
        const size = answer.headers.get('content-range')?.split('/')[1];
        return known > 0 && size === `${known}`;
      }
      if (!answer.ok) throw Object.assign(new Error('The file was refused.'), { code: answer.status });

      if (answer.status !== 206) await disk.remove(part);
      const total = Number(answer.headers.get('content-length'));
      const writer = await disk.append(part, answer.headers.get('content-type') ?? '');
      try {
        let received = 0;
        const reader = answer.body?.getReader();
        for (let next = await reader?.read(); next?.value; next = await reader?.read()) {
          clearTimeout(timer);
          timer = setTimeout(() => clock.abort(), PATIENCE);
          writer.write(next.value);
          received += next.value.length;
          if (total) onProgress?.(received, total);
        }
      } finally {
        await writer.close();
      }
      return true;
    } finally {
      clearTimeout(timer);
    }
  }

  return {
    ...disk,
    async download(address, path, options = {}) {
      const part = `${path}.download`;
      if (!(await fetchPart(address, part, options))) await fetchPart(address, part, { ...options, resume: false });
      await disk.rename(part, path);
      const stored = await disk.addressOf(path);
      if (!stored) throw new Error('The file could not be kept.');
      return stored;
    },
  };
}
