/*
 * Draws the bar with a back button, a title and, if asked for, an icon on the right. The caller
 * decides by its props whether that icon can be pressed: with an action it is a button, without
 * one it is a dimmed picture.
 */
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { BackTitle } from '@/ui/headers/BackTitle';
import { type FeatherName, Icon } from '@/ui/Icon';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';

interface Props {
  title?: string;
  goBack: () => unknown;
  /**
   * Without an icon the right side stays empty, even if an action is given.
   */
  rightIcon?: FeatherName;
  /** Makes the icon a button. */
  onRight?: () => unknown;
}

/** The header of all pages with school videos. */
export const VideoHeaderBar = ({ title, goBack, rightIcon, onRight }: Props) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
    <View style={styles.row}>
      <BackTitle title={title} onBack={goBack} />
      {rightIcon && onRight && <IconButton icon={rightIcon} label={strings('more')} onPress={onRight} />}
      {rightIcon && !onRight && <Icon name={rightIcon} color={THEME.SUB_TEXT} style={styles.icon} />}
    </View>
  </SafeAreaContainer>
);

/**
 * The column styles come first in the row, so the direction and padding after them win.
 */
const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  row: { ...column, flexDirection: 'row', alignItems: 'center', minHeight: 58, paddingHorizontal: 6 },
  icon: { margin: 10 },
});
