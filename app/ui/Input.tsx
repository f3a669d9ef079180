import { type Ref, useId, useRef, useState } from 'react';
import {
  Platform,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { THEME } from '@/foundation/theme';
import { decimalOf, latinDigits } from '@/foundation/typedDigits';
import { strings } from '@/foundation/translator';
import { IconButton } from './Button';
import { useIsOutOfReach } from './Covered';
import { FieldFrame, typedLetters } from './FieldFrame';
import { keepFocus, useEnter } from './Fields';
import { Icon, type FeatherName } from './Icon';
import { useLineInSight } from './lineInSight';
import { useAsked } from './Question';
import { useRequiredField } from './refuse';
import { Text } from './Text';
import { useCombineRef } from './useCombineRef';

/** The kind of input decides on the keyboard, on capitals and on what the device offers to fill in. */
const keyboards = {
  text: {},
  plain: { autoCapitalize: 'none', autoCorrect: false },
  name: { autoCapitalize: 'words', autoComplete: 'name', autoCorrect: false },
  email: { inputMode: 'email', autoCapitalize: 'none', autoComplete: 'email', autoCorrect: false },
  phone: { inputMode: 'tel', autoComplete: 'tel' },
  number: { inputMode: 'numeric' },
  decimal: { inputMode: 'decimal' },
  search: { inputMode: 'search', enterKeyHint: 'search', autoCorrect: false },
  username: { inputMode: 'email', autoCapitalize: 'none', autoComplete: 'username', autoCorrect: false },
  password: { autoCapitalize: 'none', autoComplete: 'current-password', autoCorrect: false },
  newPassword: { autoCapitalize: 'none', autoComplete: 'new-password', autoCorrect: false },
  code: { inputMode: 'numeric', autoComplete: 'one-time-code' },
} as const satisfies Record<string, Partial<TextInputProps>>;

/** How the kinds for numbers read what was typed. Passwords stay as typed. */
const readers: Partial<Record<keyof typeof keyboards, (typed: string) => string>> = {
  number: latinDigits,
  decimal: decimalOf,
  phone: latinDigits,
  code: latinDigits,
  username: latinDigits,
};

type Native =
  | 'autoFocus'
  | 'blurOnSubmit'
  | 'enterKeyHint'
  | 'maxLength'
  | 'multiline'
  | 'onBlur'
  | 'onFocus'
  | 'onSubmitEditing'
  | 'placeholder';

/** The type of a field's `ref`, which can focus it. */
export type Field = TextInput;

interface Props extends Pick<TextInputProps, Native> {
  /** A text above the field. */
  label?: string;
  /** A name for screen readers, if there is neither a label nor a placeholder. */
  name?: string;
  value: string;
  onChange: (text: string) => void;
  kind?: keyof typeof keyboards;
  icon?: FeatherName;
  /** Marks the field as wrong. As a text, it also says why. */
  error?: string | boolean;
  disabled?: boolean;
  /** The form can be sent without it. */
  optional?: boolean;
  /** What is typed is not enough yet: `refuse` leads here as if the field were empty. */
  isIncomplete?: boolean;
  /** The least height of a field for long texts. */
  minHeight?: number;
  ref?: Ref<TextInput>;
  style?: StyleProp<ViewStyle>;
}

/** The lightest grey that can be read, so that a placeholder does not look like an entry. */
const PLACEHOLDER = '#727272';

export function Input({
  label,
  name,
  value,
  onChange,
  kind = 'text',
  icon,
  error,
  disabled,
  optional,
  isIncomplete,
  minHeight,
  ref,
  style,
  ...rest
}: Props) {
  const errorId = useId();
  const asked = useAsked();
  const isOutOfReach = useIsOutOfReach();
  const field = useCombineRef(ref);
  const { begin, growing } = useLineInSight(field);
  const isLed = useRef(false);
  useRequiredField((!value.trim() || !!isIncomplete) && !disabled && !optional, () => {
    isLed.current = true;
    field.current?.focus();
  });
  const enter = useEnter(field, rest.multiline);
  const [focused, setFocused] = useState(false);
  const isSecret = kind === 'password' || kind === 'newPassword';
  const [hidden, setHidden] = useState(isSecret);
  return (
    <View style={[styles.field, style]}>
      {label && <Text kind="label">{label}</Text>}
      <FieldFrame focused={focused} wrong={!!error} disabled={disabled}>
        {icon && <Icon name={icon} size={20} color={THEME.SUB_TEXT} />}
        <TextInput
          ref={field}
          value={value}
          onChangeText={(typed) => onChange(readers[kind]?.(typed) ?? typed)}
          editable={!disabled && !isOutOfReach}
          secureTextEntry={hidden}
          placeholderTextColor={PLACEHOLDER}
          aria-label={name ?? label ?? rest.placeholder}
          aria-labelledby={name || label ? undefined : asked}
          {...(error && { 'aria-invalid': true, 'aria-describedby': errorId })}
          {...keyboards[kind]}
          {...enter}
          {...rest}
          {...keepFocus(rest)}
          {...growing}
          onFocus={(event) => {
            setFocused(true);
            begin();
            // A page removes the error of a field that gets the focus, but `refuse` leads here to show it.
            if (!isLed.current) rest.onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            isLed.current = false;
            rest.onBlur?.(event);
          }}
          style={[
            styles.input,
            bare,
            typedLetters(value),
            rest.multiline && styles.tall,
            minHeight ? { minHeight } : null,
          ]}
        />
        {isSecret && (
          <IconButton
            icon={hidden ? 'eye' : 'eye-off'}
            label={strings(hidden ? 'showPassword' : 'hidePassword')}
            size={20}
            color={THEME.SUB_TEXT}
            onPress={() => setHidden(!hidden)}
          />
        )}
      </FieldFrame>
      {typeof error === 'string' && error && (
        <Text id={errorId} kind="note" color={THEME.RED} role="alert">
          {error}
        </Text>
      )}
    </View>
  );
}

// The box around the field shows the focus already.
const bare: object | false = Platform.OS === 'web' && { outlineStyle: 'none', fieldSizing: 'content' };

const styles = StyleSheet.create({
  field: { gap: 6 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 46,
    margin: 0,
    padding: 0,
    paddingRight: 10,
  },
  tall: { minHeight: 108, paddingVertical: 12, textAlignVertical: 'top' },
});
