/*
 * Draws a square button with an arrow, or a spinner while it is busy. `busy` and `onPress` go to
 * `Touchable` untouched, and `Touchable` hands `busy` back to the function that draws the content.
 * As there is no visible text, the button's name comes from its `aria-label`.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { Touchable, type TouchableProps } from '@/ui/Touchable';

/**
 * Only these two props are let through, so callers can't replace the label or the style, although
 * `rest` is spread after them.
 */
interface Props extends Pick<TouchableProps, 'busy' | 'onPress'> {
  /** Width and height. */
  size: number;
}

/** Opens the next page of a form. */
export const ArrowButton = ({ size, ...rest }: Props) => (
  <Touchable
    aria-label={strings('next')}
    style={({ hovered }) => [styles.button, { width: size, height: size }, hovered && styles.hovered]}
    {...rest}
  >
    {({ busy }) =>
      busy ? <ActivityIndicator color={THEME.WHITE} /> : <Icon name="arrow-right" size={26} color={THEME.WHITE} />
    }
  </Touchable>
);

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: 16, backgroundColor: ACCENT },
  hovered: { boxShadow: SURFACES.floating.boxShadow },
});
