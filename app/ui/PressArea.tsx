import { Touchable, type TouchableProps } from './Touchable';

/**
 * A large area that can be pressed and may contain buttons. One of these has to do the same, since the area itself does
 * not exist for keyboards and screen readers.
 */
export const PressArea = (props: Omit<TouchableProps, 'role'>) => (
  <Touchable role="none" accessible={false} tabIndex={-1} {...props} />
);
