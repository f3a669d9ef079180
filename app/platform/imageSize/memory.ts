import type { GetImageSize } from './types';

export const getImageSize: GetImageSize = async () => ({ width: 1200, height: 800 });
