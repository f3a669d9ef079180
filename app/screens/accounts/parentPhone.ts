import { validatePhone } from '@/foundation/appHelpers';

/**
 * "0" and the digits of a Cambodian number, however many zeros were typed before them. Nothing when it can't be one: a
 * parent signs in with exactly this text.
 */
export function parentPhone(typed: string): string | null {
  const digits = typed.trim();
  const phone = `0${digits.replace(/^0+/, '')}`;
  return /^\d+$/.test(digits) && validatePhone(phone) ? phone : null;
}
