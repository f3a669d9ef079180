/*
 * Puts a relay on this computer in front of each emulator, so that tests can cut, delay or narrow
 * the traffic. The phone gets the relays' addresses in place of the emulators' own. Each relay
 * keeps its own settings and open sockets, and `lineTo` changes all four relays together, even
 * while connections are in use.
 */
import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import type { Emulators } from './apps';

/** A connection that can really break. Firebase's own `disableNetwork` still lets transactions through. */
function relayTo(address: string) {
  const [host, port] = address.split(':');
  const sockets = new Set<Socket>();
  let isOpen = true;
  let way = 0;
  let speed = Infinity;

  // Carries one direction only, so each connection needs two calls. When one end closes, the other
  // is destroyed too.
  function pass(from: Socket, to: Socket) {
    sockets.add(from);
    from
      .on('error', () => {})
      .on('close', () => {
        sockets.delete(from);
        to.destroy();
      });
    from.on('data', (part) => {
      // Kilobytes a second equal bytes a millisecond: at 16, a part of 32,000 bytes waits 2000 ms.
      const milliseconds = way + part.length / speed;
      if (!milliseconds) return to.write(part);
      // On a narrow line the next part waits for this one. With a delay alone, parts may be under
      // way together.
      if (speed < Infinity) from.pause();
      setTimeout(() => {
        to.write(part);
        from.resume();
      }, milliseconds);
    });
  }

  const server = createServer((near) => {
    if (!isOpen) return near.destroy();
    const far = connect(Number(port), host);
    pass(near, far);
    pass(far, near);
  });
  return {
    address: `127.0.0.1:${(server.listen(0).unref().address() as AddressInfo).port}`,
    setOpen(open: boolean) {
      isOpen = open;
      // Broken connections do not come back: after reopening, the phone has to connect anew.
      if (!open) sockets.forEach((socket) => socket.destroy());
    },
    /** Lets each message take so many milliseconds. */
    slowDown: (milliseconds: number) => void (way = milliseconds),
    /** Lets so many kilobytes through in a second. */
    narrow: (kilobytes: number) => void (speed = kilobytes),
  };
}

/** Everything between a device and the emulators. */
export function lineTo({ auth, documents, files, presence }: Emulators) {
  const relays = {
    auth: relayTo(auth),
    documents: relayTo(documents),
    files: relayTo(files),
    presence: relayTo(presence),
  };
  const all = Object.values(relays);
  return {
    emulators: {
      auth: relays.auth.address,
      documents: relays.documents.address,
      files: relays.files.address,
      presence: relays.presence.address,
    },
    setOpen: (open: boolean) => all.forEach((relay) => relay.setOpen(open)),
    slowDown: (milliseconds: number) => all.forEach((relay) => relay.slowDown(milliseconds)),
    narrow: (kilobytes: number) => all.forEach((relay) => relay.narrow(kilobytes)),
  };
}

export type Line = ReturnType<typeof lineTo>;
