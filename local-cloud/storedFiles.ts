import { randomBytes } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { mkdir, stat, writeFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join, normalize } from 'node:path';
import type { Engine } from './engine';
import { typeOf } from './types';

/** Where the sample school's own files lie. */
const shipped = ['local-cloud/school/files', 'app/modules/pictures', 'app/modules'];

const isFile = (path: string) =>
  stat(path).then(
    (found) => found.isFile(),
    () => false,
  );

/** A stored picture answers also for its small copies: `photo/thumbs/abc_200x200.jpg` is `photo/abc.jpg`. */
const originalOf = (path: string) => path.replace(/(^|\/)thumbs\/([^/]+)_\d+x\d+(\.[^./]+)?$/, '$1$2$3');

/** The files that the school stores: those of the sample, and in `folder` what was uploaded. */
export class StoredFiles {
  constructor(
    private readonly engine: Engine,
    private readonly folder: string,
  ) {}

  async save(path: string, request: IncomingMessage) {
    const chunks: Buffer[] = [];
    for await (const chunk of request) chunks.push(chunk);
    const content = Buffer.concat(chunks);
    const token = randomBytes(8).toString('hex');
    await mkdir(this.folder, { recursive: true });
    await writeFile(join(this.folder, token), content);
    const type = request.headers['content-type'] || typeOf(path);
    this.engine.change({ files: { [path]: { type, size: content.length, token } } });
  }

  /** The file on the disk and its type. */
  async find(path: string): Promise<{ readonly file: string; readonly type: string } | null> {
    for (const name of new Set([path, originalOf(path)])) {
      const stored = this.engine.files.get(name);
      if (stored) return { file: join(this.folder, stored.token), type: stored.type };
      const inside = normalize(`/${name}`);
      for (const root of shipped) {
        const file = join(root, inside);
        if (await isFile(file)) return { file, type: typeOf(name) };
      }
    }
    return null;
  }

  async answer(path: string, request: IncomingMessage, response: ServerResponse) {
    const found = await this.find(path);
    if (!found) return void response.writeHead(404).end();
    const { size } = await stat(found.file);
    const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(request.headers.range ?? '') ?? [];
    const start = Number(from ?? 0);
    const end = Math.min(to ? Number(to) : size - 1, size - 1);
    if (from && start >= size) return void response.writeHead(416, { 'Content-Range': `bytes */${size}` }).end();
    response.writeHead(from ? 206 : 200, {
      'Content-Type': found.type,
      'Content-Length': end - start + 1,
      'Accept-Ranges': 'bytes',
      'Cache-Control': 'private, max-age=3600',
      'X-Content-Type-Options': 'nosniff',
      // Anybody can upload a page, and it would be one of the app's own.
      ...(/html|xml/.test(found.type) && { 'Content-Security-Policy': "script-src 'none'; sandbox" }),
      ...(from && { 'Content-Range': `bytes ${start}-${end}/${size}` }),
    });
    if (request.method === 'HEAD' || !size) return void response.end();
    createReadStream(found.file, { start, end }).pipe(response);
  }
}
