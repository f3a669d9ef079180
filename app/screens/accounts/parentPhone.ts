import { validatePhone } from '@/foundation/appHelpers';

/**
 * A Cambodian number as "0" and its digits, however many zeros were typed in front. Null for any other number. Parents
 * sign in with exactly this text.
 */
export function parentPhone(typed: string): string | null {
  const digits = typed.trim();
  const phone = `0${digits.replace(/^0+/, '')}`;
  return /^\d+$/.test(digits) && validatePhone(phone) ? phone : null;
}
