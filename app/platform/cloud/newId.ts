const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

/** An id for a new document, made on the device: 20 letters and digits. */
export const newId = () =>
  Array.from({ length: 20 }, () => LETTERS.charAt(Math.floor(Math.random() * LETTERS.length))).join('');
