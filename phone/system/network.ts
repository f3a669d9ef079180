/*
 * Carries out the app's requests and web sockets over the real network, with `fetch` and `ws`.
 * Calls return nothing useful; what happens comes back as device events that carry the number of
 * the request or socket. Two maps keep the open ends by that number, so that later calls can
 * abort, write or close. Blobs are shared through `device.blobs`: stored here under their id, and
 * looked up when a request sends one.
 */
import { WebSocket } from 'ws';
import type { Device } from './Device';
import type { Acts, Untyped } from './engine';

/** React Native's modules for everything that goes over the line. */
export function networkModules(device: Device): Record<string, Acts> {
  const { blobs } = device;
  const requests = new Map<number, AbortController>();
  const sockets = new Map<number, WebSocket>();
  const emit = (name: string, data: unknown) => device.emit(name, data);

  /** On an iPhone a request comes as an object, and gets its number in return. */
  function plain(args: Untyped[]) {
    if (device.system === 'android') return args;
    const [{ method, url, headers, data, responseType }, answer] = args;
    // Entries are never removed from `requests`, so the size plus one is always a new number,
    // starting at 1.
    const id = requests.size + 1;
    // Runs before the first `await` in `send`, so the app knows the number before any event
    // mentions it.
    answer(id);
    // The same order as Android's arguments, with the headers as pairs, which `send` expects.
    return [method, url, id, Object.entries(headers), data, responseType];
  }

  async function send(...args: Untyped[]) {
    const [method, url, id, headers, data, type] = plain(args);
    const control = new AbortController();
    requests.set(id, control);
    const { offset = 0, size = 0, blobId } = data?.blob ?? {};
    // A blob may be part of a stored one: offset 2 and size 3 send the bytes 2, 3 and 4. Without a
    // blob the text is sent, or no body at all.
    const body = blobId ? blobs.get(blobId)?.subarray(offset, offset + size) : data?.string;
    try {
      const options = { method, headers: Object.fromEntries(headers), body, signal: control.signal };
      const answer = await fetch(url, options);
      if (body) emit('didSendNetworkData', [id, body.length, body.length]);
      emit('didReceiveNetworkResponse', [id, answer.status, Object.fromEntries(answer.headers), answer.url]);
      // The whole answer is awaited, so the app gets its content in one event.
      const content = Buffer.from(await answer.arrayBuffer());
      emit('didReceiveNetworkData', [id, content.toString(type === 'base64' ? 'base64' : 'utf8')]);
      emit('didCompleteNetworkResponse', [id, null, false]);
    } catch (error) {
      // A broken connection and an abort both end here. A status such as 404 doesn't: `fetch`
      // resolves, and the app sees the status.
      emit('didCompleteNetworkResponse', [id, String(error), false]);
    }
  }

  return {
    Networking: {
      sendRequest: (...args: Untyped[]) => void send(...args),
      abortRequest: (id: number) => requests.get(id)?.abort(),
    },
    BlobModule: {
      getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
      // Joins the texts as UTF-8 bytes, the form that `send` cuts by offset and size.
      createFromParts: (parts: readonly { data: string }[], id: string) =>
        blobs.set(id, Buffer.concat(parts.map(({ data }) => Buffer.from(data)))),
    },
    WebSocketModule: {
      connect(url: string, _protocols: unknown, _options: unknown, id: number) {
        const socket = new WebSocket(url);
        sockets.set(id, socket);
        // A connection left open would keep the Node process running.
        device.engine.onClose(() => socket.terminate());
        socket.on('open', () => emit('websocketOpen', { id, protocol: '' }));
        socket.on('message', (data) => emit('websocketMessage', { id, data: String(data), type: 'text' }));
        socket.on('close', (code, reason) => emit('websocketClosed', { id, code, reason: String(reason) }));
        // Without a listener for 'error', Node would throw it as an uncaught exception.
        socket.on('error', ({ message }) => emit('websocketFailed', { id, message }));
      },
      send: (text: string, id: number) => sockets.get(id)?.send(text),
      close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
    },
  };
}
