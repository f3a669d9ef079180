import type { ReactElement } from 'react';
import { FocusedPage } from '@/ui/FocusedPage';

/** Each of these holds a stack of pages. Screen readers want no main area within another. */
const STACKS = ['ACTIVITY_STACK', 'ACTIVITY'];

/** What stands around each page of a stack. */
export const pageLayout = ({ children, route }: { children: ReactElement; route: { name: string } }) =>
  STACKS.includes(route.name) ? children : <FocusedPage>{children}</FocusedPage>;
