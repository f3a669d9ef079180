/** Defines `tellApp` in a page, which sends a text to the app, on phones and in the browser. */
const TELL_APP = `<script>
const tellApp = (text) =>
  window.ReactNativeWebView ? window.ReactNativeWebView.postMessage(text) : parent.postMessage(text, '*');
</script>`;

export const ownPage = (html: string) =>
  `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">${TELL_APP}${html}`;
