import { readFile } from 'node:fs/promises';
import { join, normalize } from 'node:path';
import type { StoredFiles } from '../storedFiles';
import { htmlOf } from './wordFile';

export interface Page {
  readonly status: number;
  readonly html: string;
  /** The content security policy of the page. */
  readonly policy: string;
}

/** Many computers have no Khmer font. */
const fontFace = (name: string, weight: string) => `
  @font-face { font-family: Khmer; font-weight: ${weight}; src: url(/viewer/${name}.ttf); unicode-range: U+1780-19FF }`;

const STYLE = `${fontFace('Battambang-Regular', 'normal')}${fontFace('Battambang-Bold', 'bold')}
  body { margin: 0; background: #f2f3fa; color: #202124; font: 16px/1.7 Khmer, system-ui, sans-serif }
  main { max-width: 800px; margin: 0 auto; padding: 12px }
  canvas { display: block; width: 100%; margin-bottom: 12px; background: #fff }
  article { padding: 24px; border-radius: 8px; background: #fff; overflow-wrap: anywhere }
  article img { max-width: 100%; height: auto }
  table { border-collapse: collapse }
  td, th { padding: 4px 8px; border: 1px solid #c1c4c7; vertical-align: top }
  .failure { padding: 48px 0; text-align: center }`;

const pageOf = (content: string) =>
  `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><base target="_blank">
<style>${STYLE}</style><main>${content}</main>`;

const FAILURE = `<p class="failure" lang="km">បង្ហាញឯកសារនេះមិនបាន</p>
<p class="failure">This document can't be shown.</p>`;

/** No code may run in these pages, since other people wrote the documents. */
const STILL = "default-src 'none'; style-src 'unsafe-inline'; font-src 'self'; img-src data:";
const READER = `${STILL}; script-src 'self' 'wasm-unsafe-eval'; worker-src 'self'; connect-src 'self'`;

/** Shows a document as a web page, as online viewers do. */
export async function viewDocument(address: string, files: StoredFiles): Promise<Page> {
  const [, name = ''] = /\/files\/o\/([^?#]+)/.exec(address) ?? [];
  const found = await files.find(decodeURIComponent(name));
  if (found?.type === 'application/pdf') {
    const reader = `<template>${FAILURE}</template><script type="module" src="/viewer/pdf.mjs"></script>`;
    return { status: 200, html: pageOf(reader), policy: READER };
  }
  if (found?.type.includes('wordprocessingml')) {
    const text = await htmlOf(await readFile(found.file)).catch(() => null);
    if (text !== null) return { status: 200, html: pageOf(`<article>${text}</article>`), policy: STILL };
  }
  return { status: 404, html: pageOf(FAILURE), policy: STILL };
}

/** A script of the PDF reader, which its page asks for. */
export function viewerPart(name: string): string | null {
  if (name === 'pdf.mjs') return join(__dirname, name);
  if (/^Battambang-\w+\.ttf$/.test(name)) return join(__dirname, '../../app/modules/fonts', name);
  const isPart = /^(legacy\/build\/pdf(\.worker)?\.min\.mjs|(cmaps|iccs|standard_fonts|wasm)\/[\w.-]+)$/.test(name);
  return isPart ? join(__dirname, '../../node_modules/pdfjs-dist', normalize(name)) : null;
}
