import { useEffect, useState } from 'react';
import { alert, type ShowAlert } from '@/platform/alerts';

/** An alert that closes with the page that shows it. Otherwise its question would lie over whatever comes next. */
export function useOwnAlert() {
  const [own] = useState(() => {
    let end = new AbortController();
    const show: ShowAlert = (title, text, buttons, options) => {
      end = new AbortController();
      alert(title, text, buttons, { ...options, until: end.signal });
    };
    return { show, close: () => end.abort() };
  });
  useEffect(() => own.close, [own]);
  return own;
}
