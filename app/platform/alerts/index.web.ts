import { createAlertQueue } from './queue';

export type * from './types';

export const { alert, queue: alertQueue } = createAlertQueue();
