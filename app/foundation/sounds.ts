/** Played for a right or a wrong answer. On phones a file is a number, in the browser its address. */
export const SOUNDS: Readonly<Record<'success' | 'failed', string | number>> = {
  success: require('@/modules/sounds/success.mp3'),
  failed: require('@/modules/sounds/failed.mp3'),
};
