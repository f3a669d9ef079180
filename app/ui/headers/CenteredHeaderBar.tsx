import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '../accent';
import { column } from '../column';
import { type FeatherName, Icon } from '../Icon';
import { PhoneBar } from '../PhoneBar';
import { SafeAreaContainer } from '../SafeAreaContainer';
import { Text } from '../Text';
import { Touchable } from '../Touchable';

interface Props {
  onGoBack?: () => unknown;
  arrowIcon?: FeatherName;
  title?: string;
  /** Adds a button at the right, with the text `rightText`. */
  onRight?: () => unknown;
  rightText?: string;
  /** The action of the right button is running. */
  process?: boolean;
  /** White by default. On any other colour the arrow and the title are white. */
  backgroundColor?: string;
}

/** For forms and single items: a small title in the middle. */
export function CenteredHeaderBar({ onGoBack, arrowIcon = 'chevron-left', title, onRight, ...rest }: Props) {
  const { rightText, process = false, backgroundColor } = rest;
  const onColour = backgroundColor !== undefined && backgroundColor !== THEME.WHITE;
  const side = [styles.side, Boolean(onRight) && styles.wide];
  return (
    <SafeAreaContainer
      edges={['top', 'left', 'right']}
      style={[!backgroundColor && styles.border, { backgroundColor: backgroundColor ?? THEME.WHITE }]}
    >
      {onColour && <PhoneBar look="white" />}
      <View style={styles.row}>
        <Touchable aria-label={strings('back')} onPress={onGoBack} style={side}>
          <Icon name={arrowIcon} size={28} color={onColour ? THEME.WHITE : THEME.PRIMARY} />
        </Touchable>
        <Text caption role="heading" numberOfLines={1} color={onColour ? THEME.WHITE : THEME.TEXT} style={styles.title}>
          {title}
        </Text>
        {onRight ? (
          <Touchable aria-label={rightText} onPress={onRight} busy={process} style={[side, styles.right]}>
            {({ busy }) =>
              busy ? (
                <ActivityIndicator color={THEME.TEXT} />
              ) : (
                <Text caption kind="strong" numberOfLines={1} color={ACCENT}>
                  {rightText}
                </Text>
              )
            }
          </Touchable>
        ) : (
          <View style={side} />
        )}
      </View>
    </SafeAreaContainer>
  );
}

const styles = StyleSheet.create({
  row: { ...column, flexDirection: 'row', alignItems: 'center', height: 53 },
  border: { borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  side: { width: 46, height: 53, justifyContent: 'center', paddingLeft: THEME.BODY_HORIZONTAL },
  wide: { width: 88 },
  right: { alignItems: 'flex-end', paddingLeft: 0, paddingRight: THEME.BODY_HORIZONTAL },
  title: { flex: 1, textAlign: 'center' },
});
