import { Platform } from 'react-native';
import { translator } from '@/foundation/translator';

/** Screen readers choose their voice by the language that a browser's page claims to speak. */
export function tellLanguage() {
  if (Platform.OS === 'web') document.documentElement.lang = translator.locale === 'kh' ? 'km' : 'en';
}
