import type { Page } from './viewer';

const STYLE = `
  @font-face { font-family: Khmer; src: url(/viewer/Battambang-Regular.ttf); unicode-range: U+1780-19FF }
  body { margin: 0; background: #f2f3fa; color: #202124; font: 16px/1.8 system-ui, Khmer, sans-serif }
  main { max-width: 640px; margin: 0 auto; padding: 24px 16px }
  h1 { font-size: 22px }
  fieldset { margin: 0 0 16px; padding: 16px; border: 0; border-radius: 16px; background: #fff }
  label { display: block; padding: 8px 0 }
  button { width: 100%; padding: 12px; border: 0; border-radius: 50px; color: #fff; background: #007d21; font: inherit }`;

/** A page that replaces one of another service. */
export const pageOf = (status: number, content: string): Page => ({
  status,
  policy: "default-src 'none'; style-src 'unsafe-inline'; font-src 'self'; form-action 'self'",
  html: `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>${STYLE}</style><main>${content}</main>`,
});

export const plain = (text: unknown) => String(text ?? '').replace(/[<>&"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
