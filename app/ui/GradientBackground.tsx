import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';
import { THEME } from '@/foundation/theme';

interface Props extends Partial<LinearGradientProps> {
  /** White all over. */
  noBackground?: boolean;
}

/** Sets a part of a page off from the next: white at its top, light grey at its bottom. */
export const GradientBackground = ({ noBackground, ...rest }: Props) => (
  <LinearGradient colors={[THEME.WHITE, noBackground ? THEME.WHITE : THEME.BACKGROUND_PRIMARY]} {...rest} />
);
