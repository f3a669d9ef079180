import { formatDate } from '@/foundation/dates';
import { translator } from '@/foundation/translator';

/** Starts with Sunday. */
export const WEEKDAYS = {
  en: ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'],
  kh: ['អាទិត្យ', 'ច័ន្ទៈ', 'អង្គារ', 'ពុធៈ', 'ព្រហស្បតិ៍', 'សុក្រ', 'សៅរ៍'],
} as const;

const KHMER_MONTHS = [
  'មករា',
  'កុម្ភៈ',
  'មីនា',
  'មេសា',
  'ឧសភា',
  'មិថុនា',
  'កក្កដា',
  'សីហា',
  'កញ្ញា',
  'តុលា',
  'វិច្ឆិកា',
  'ធ្នូ',
] as const;

/** "April 2027" or "មេសា 2027" */
export const nameOfMonth = (month: Date) =>
  translator.locale === 'kh'
    ? `${KHMER_MONTHS[month.getMonth()]} ${month.getFullYear()}`
    : formatDate(month, 'MMMM YYYY');
