import { randomBytes } from 'node:crypto';
import { createReadStream, createWriteStream } from 'node:fs';
import { mkdir, rm, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { basename, join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { type Engine, originalOf } from './engine';
import { typeOf } from './mediaTypes';
import { shippedFile } from './shippedFiles';

/** The contents of the school's files: those of the sample school, and in `folder` the uploaded ones. */
export class StoredFiles {
  constructor(
    private readonly engine: Engine,
    private readonly folder: string,
  ) {}

  async save(path: string, request: IncomingMessage) {
    const token = randomBytes(8).toString('hex');
    const file = join(this.folder, token);
    await mkdir(this.folder, { recursive: true });
    try {
      await pipeline(request, createWriteStream(file));
      const type = request.headers['content-type'] || typeOf(path);
      this.engine.change({ files: { [path]: { type, size: (await stat(file)).size, token } } });
    } catch (error) {
      await rm(file, { force: true });
      throw error;
    }
  }

  /** The path of the file on the disk, its size and its type. */
  async find(path: string) {
    const stored = this.engine.fileAt(path);
    const file = join(this.folder, stored?.token ?? '');
    const uploaded = await stat(file).catch(() => null);
    if (stored && uploaded?.isFile()) return { file, size: uploaded.size, type: stored.type };
    const shipped = shippedFile(path) ?? shippedFile(originalOf(path));
    return shipped && { ...shipped, type: typeOf(path) };
  }

  /** Players ask for parts of a film or sound. */
  async answer(path: string, request: IncomingMessage, response: ServerResponse) {
    const found = await this.find(path);
    if (!found) return void response.writeHead(404).end();
    const { file, size, type } = found;
    const part = partOf(size, request.headers.range);
    if (part && part.start > part.end) {
      return void response.writeHead(416, { 'Content-Range': `bytes */${size}` }).end();
    }
    const { start, end } = part ?? { start: 0, end: size - 1 };
    response.writeHead(part ? 206 : 200, {
      'Content-Type': type,
      'Content-Length': end - start + 1,
      'Content-Disposition': `inline; filename*=UTF-8''${encodeURIComponent(basename(path))}`,
      'Accept-Ranges': 'bytes',
      'Cache-Control': 'private, max-age=3600',
      'X-Content-Type-Options': 'nosniff',
      // An uploaded page would run with the same rights as the app, and many other types can run code too. A sandbox
      // prevents that, but browsers can't show PDF files in one.
      ...(type !== 'application/pdf' && { 'Content-Security-Policy': 'sandbox' }),
      ...(part && { 'Content-Range': `bytes ${start}-${end}/${size}` }),
    });
    if (request.method === 'HEAD' || !size) return void response.end();
    await pipeline(createReadStream(file, { start, end }), response);
  }
}

/** Reads `bytes=100-199`, `bytes=100-` or `bytes=-100`. Any other range is ignored. */
function partOf(size: number, range = '') {
  const [, from = '', to = ''] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? [];
  if (!from && !to) return null;
  if (!from) return { start: Math.max(0, size - Number(to)), end: size - 1 };
  return { start: Number(from), end: Math.min(to ? Number(to) : size, size - 1) };
}
