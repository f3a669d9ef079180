/*
 * Gives the script a request and a response as two objects: the request is made around the
 * response, and `start` puts the answer into it. Before that, the status is undefined and the
 * content empty.
 */
import { readFileSync } from 'node:fs';
import type { Device } from '../Device';
import type { Acts } from '../engine';
import { pathOf } from '../resources';
import { EventEmitter } from './events';

/** The `fetch` of apps made with Expo, which also opens the files of the phone. */
export function fetchModule(device: Device): Acts {
  class NativeResponse extends EventEmitter {
    answer?: Response;
    get status() {
      return this.answer?.status;
    }
    /**
     * `asClass` wraps methods but not getters, so this one has to hand its list over itself.
     */
    get _rawHeaders() {
      return device.engine.handOver([...(this.answer?.headers ?? [])]);
    }
    private async content() {
      return new Uint8Array((await this.answer?.arrayBuffer()) ?? []);
    }
    /**
     * `handOver` passes an ArrayBuffer through unchanged. Handing over the bytes first copies them
     * into the app's own class, whose buffer is then of the app's kind too.
     */
    async arrayBuffer() {
      return device.engine.handOver(await this.content()).buffer;
    }
    startStreaming() {
      return this.content();
    }
  }

  class NativeRequest extends EventEmitter {
    private readonly control = new AbortController();
    constructor(private readonly response: NativeResponse) {
      super();
    }
    async start(
      url: string,
      { headers, method }: { headers: [string, string][]; method: string },
      body?: Uint8Array<ArrayBuffer>,
    ) {
      const { signal } = this.control;
      // For a file, the method, headers and signal play no part; a missing file rejects the call.
      this.response.answer = url.startsWith('file:')
        ? new Response(readFileSync(pathOf(url)))
        : await fetch(url, { method, headers: Object.fromEntries(headers), body, signal });
    }
    cancel() {
      this.control.abort();
    }
  }

  return {
    NativeRequest,
    NativeResponse,
    unstable_createBlobData(data: Uint8Array) {
      const id = String(performance.now());
      device.blobs.set(id, Buffer.from(data));
      return id;
    },
  };
}
