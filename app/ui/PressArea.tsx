import { Touchable, type TouchableProps } from './Touchable';

/**
 * Opens something wherever it is touched, and may hold buttons of its own. One of them must do the same: for keyboards
 * and screen readers the area itself is not there.
 */
export const PressArea = (props: Omit<TouchableProps, 'role'>) => (
  <Touchable role="none" accessible={false} tabIndex={-1} {...props} />
);
