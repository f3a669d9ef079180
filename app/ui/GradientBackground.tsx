import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';
import { THEME } from '@/foundation/theme';

interface Props extends Partial<LinearGradientProps> {
  /** Leaves out the gradient. */
  noBackground?: boolean;
}

/** Separates a part of a page from the next: it is white at the top and light grey at the bottom. */
export const GradientBackground = ({ noBackground, ...rest }: Props) => (
  <LinearGradient colors={[THEME.WHITE, noBackground ? THEME.WHITE : THEME.BACKGROUND_PRIMARY]} {...rest} />
);
