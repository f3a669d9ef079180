import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '../viewer';

const picture = (name: string) => `data:image/svg+xml;base64,${readFileSync(join(__dirname, name), 'base64')}`;
const numbers = (text: string | null) => (text ?? '').split(',').map(Number);

/** Replaces the map service: the same streets everywhere, with a pin at the given place. */
export function mapOf(asked: URLSearchParams): Page {
  const [west = 0, south = 0, east = 0, north = 0] = numbers(asked.get('bbox'));
  const [latitude = 0, longitude = 0] = numbers(asked.get('marker'));
  const left = (100 * (longitude - west)) / (east - west);
  const top = (100 * (north - latitude)) / (north - south);
  return {
    status: 200,
    policy: "default-src 'none'; img-src data:; style-src 'unsafe-inline'",
    html: `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>
  html { height: 100%; background: #f4f1ea url(${picture('ground.svg')}) center / max(100%, 900px) }
  /* The point of the pin lies above its picture's lower edge. */
  img { position: absolute; left: ${left}%; top: ${top}%; width: 56px; transform: translate(-50%, -92%) }
</style>
<img src="${picture('marker.svg')}" alt="${latitude}, ${longitude}">`,
  };
}
