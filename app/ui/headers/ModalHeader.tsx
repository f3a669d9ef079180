import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Button } from '../Button';
import { column } from '../column';
import { Icon, type MaterialName } from '../Icon';
import { mayGrow, SafeEdgesView } from '../SafeEdgesView';
import { Scrolled } from '../scrolled';
import { Text } from '../Text';
import { Touchable } from '../Touchable';

interface Props {
  /** Called by the text at the left, which leaves the page. */
  onPress?: () => unknown;
  btnText?: string;
  /** Shows a cross at the right in place of the text at the left. */
  onlyX?: boolean;
  title?: string;
  subTitle?: string;
  language?: Language;
  /** Makes the second line small. */
  isKhmerFont?: boolean;
  /** Adds a button beside the title. */
  onRightButton?: () => unknown;
  rightButtonLabel?: string;
  rightButtonDisabled?: boolean;
  rightBackground?: boolean;
  rightIcon?: MaterialName;
}

/** For pages on which people fill in something and send it, or leave without a change. */
export function ModalHeader({ onPress, btnText, onlyX, title, subTitle, language, isKhmerFont, ...rest }: Props) {
  const { onRightButton, rightButtonLabel, rightButtonDisabled, rightBackground, rightIcon } = rest;
  return (
    <SafeEdgesView edges="safeTop" onLayout={mayGrow} style={[styles.bar, useContext(Scrolled) && styles.edge]}>
      <View style={[styles.row, onlyX && styles.atEnd]}>
        <Touchable onPress={onPress} style={({ hovered }) => [styles.leave, hovered && styles.hovered]}>
          {onlyX && <Icon name={['MaterialIcons', 'cancel']} size={THEME.FONT_H3} color={THEME.SUB_TEXT} />}
          <Text color={THEME.LINK} language={language}>
            {btnText ?? strings('cancel')}
          </Text>
        </Touchable>
      </View>
      <View style={[styles.row, styles.titles, !title && styles.untitled]}>
        <View style={styles.texts}>
          {title ? (
            <Text kind="title" numberOfLines={2} language={language}>
              {title}
            </Text>
          ) : null}
          {subTitle ? (
            <Text kind={isKhmerFont ? 'body' : 'title'} language={language}>
              {subTitle}
            </Text>
          ) : null}
        </View>
        {onRightButton && (
          <Button
            title={rightButtonLabel ?? strings('post')}
            icon={rightIcon && ['MaterialIcons', rightIcon]}
            variant={rightBackground ? 'main' : 'quiet'}
            disabled={rightButtonDisabled}
            onPress={onRightButton}
            style={styles.send}
          />
        )}
      </View>
    </SafeEdgesView>
  );
}

const styles = StyleSheet.create({
  bar: { borderBottomWidth: 1, borderColor: 'transparent' },
  edge: { borderColor: THEME.BORDER_PRIMARY },
  row: { ...column, flexDirection: 'row' },
  atEnd: { justifyContent: 'flex-end' },
  leave: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 50,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
    borderRadius: THEME.CARD_RADIUS,
  },
  hovered: { backgroundColor: THEME.BLACK_ALPHA },
  titles: { alignItems: 'center', gap: 12, padding: THEME.BODY_HORIZONTAL, paddingTop: 0 },
  untitled: { paddingBottom: 0 },
  texts: { flex: 1 },
  send: { minHeight: 44, paddingHorizontal: THEME.BODY_HORIZONTAL },
});
