import { useImperativeHandle } from 'react';
import type { WebPageProps } from './types';

export type * from './types';

/** The pages that were last drawn, by their labels. Tests call their callbacks. */
export const openPages = new Map<string, WebPageProps>();

/** The calls to pages, the latest last. */
export const asked: string[] = [];

export function WebPage({ ref, ...page }: WebPageProps) {
  openPages.set(page.label, page);
  useImperativeHandle(ref, () => ({
    goBack: () => void asked.push('back'),
    goForward: () => void asked.push('forward'),
    reload: () => void asked.push('reload'),
    run: (script) => void asked.push(script),
  }));
  return null;
}
