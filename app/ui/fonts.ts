import { Platform, type TextStyle } from 'react-native';

/**
 * The weights by which iPhones find a font within its family. They belong to these files and are not the usual ones.
 */
const weights = {
  SFProText: { Light: '200', Regular: '300', Medium: '400', Semibold: '500', Bold: '600', Heavy: '700' },
  GoogleSans: { Normal: '400', SemiBold: '600', Bold: '700' },
  Georgia: { Regular: '400', Bold: '700' },
  Battambang: { Regular: '400', Bold: '700' },
  Moul: { Regular: '400' },
} as const;

export type FontStyle = Readonly<Pick<TextStyle, 'fontFamily' | 'fontWeight'>>;

/** On Android and in browsers, each weight is a font with its own name. */
export function fontStyle(face: keyof typeof weights, weight: string, iosFamily: string, os = Platform.OS): FontStyle {
  const table: Readonly<Record<string, TextStyle['fontWeight']>> = weights[face];
  if (os !== 'ios') return { fontFamily: weight in table ? `${face}-${weight}` : face };
  const fontWeight = table[weight] ?? table.Normal;
  return { fontFamily: iosFamily, ...(fontWeight && { fontWeight }) };
}

export const fontLight = fontStyle('SFProText', 'Light', 'SFProText-Light');
export const fontNormal = fontStyle('SFProText', 'Regular', 'SFProText-Regular');
export const fontMedium = fontStyle('SFProText', 'Medium', 'SFProText-Medium');
export const fontSemiBold = fontStyle('SFProText', 'Semibold', 'SFProText-Semibold');
export const fontBold = fontStyle('SFProText', 'Bold', 'SFProText-Bold');
export const fontExtraBold = fontStyle('SFProText', 'Heavy', 'SFProText-Heavy');
export const fontGSans = fontStyle('GoogleSans', 'Normal', 'Google Sans');
export const FontGSansSemiBold = fontStyle('GoogleSans', 'SemiBold', 'Google Sans');
export const FontGSansBold = fontStyle('GoogleSans', 'Bold', 'Google Sans');
export const fontGeorgia = fontStyle('Georgia', 'Normal', 'Georgia');
export const fontGeorgiaBold = fontStyle('Georgia', 'Bold', 'Georgia-Bold');
export const Battambang = fontStyle('Battambang', 'Regular', 'Battambang-Regular');
export const BattambangBold = fontStyle('Battambang', 'Bold', 'Battambang-Bold');
export const Moul = fontStyle('Moul', 'Regular', 'Moul');
