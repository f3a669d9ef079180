import { Platform } from 'react-native';
import { translator } from '@/foundation/translator';

/** Tells browsers the language of the app, by which screen readers choose their voice. */
export function tellLanguage() {
  if (Platform.OS === 'web') document.documentElement.lang = translator.locale === 'kh' ? 'km' : 'en';
}
