import { useImperativeHandle } from 'react';
import type { WebPageProps } from './types';

export type * from './types';

/** The pages as they were last drawn, by what screen readers call them: a test tells the app what happens in one. */
export const openPages = new Map<string, WebPageProps>();

/** What the app asked of pages, the latest last. */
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
