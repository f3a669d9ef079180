import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { GradientBehind } from '@/ui/GradientBehind';

interface Props {
  title: string;
  onPress: () => unknown;
}

interface MenuCardProps extends Props {
  /** Colours behind the title, which is white then. */
  colors?: readonly string[];
  /** An icon or a picture. */
  children: ReactNode;
}

/** One of several cards in a `Strip`. */
export const MenuCard = ({ title, onPress, colors, children }: MenuCardProps) => (
  <Touchable onPress={onPress} style={({ hovered }) => [styles.card, hovered && styles.hovered]}>
    {colors && <GradientBehind colors={colors} />}
    <Text caption kind="strong" numberOfLines={2} color={colors && THEME.WHITE}>
      {title}
    </Text>
    <View style={styles.icon}>{children}</View>
  </Touchable>
);

interface PhotoCardProps extends Props {
  fileUrl: Maybe<string>;
  /** Shows the photo without a title on it. */
  isPlain?: boolean;
}

export const PhotoCard = ({ title, onPress, fileUrl, isPlain }: PhotoCardProps) => (
  <Touchable aria-label={title} onPress={onPress} style={({ hovered }) => [styles.card, hovered && styles.hovered]}>
    <Picture source={fileUrl || THEME.AVATAR_ACCOUNT} width="100%" height="100%" fit="cover" style={styles.behind} />
    {isPlain ? (
      <View style={[styles.behind, styles.veil]} />
    ) : (
      <View style={styles.band}>
        <Text caption kind="label" numberOfLines={1}>
          {title}
        </Text>
      </View>
    )}
  </Touchable>
);

const styles = StyleSheet.create({
  card: {
    ...SURFACES.card,
    width: 140,
    height: 160,
    justifyContent: 'space-between',
    padding: 14,
    overflow: 'hidden',
  },
  hovered: { boxShadow: SURFACES.floating.boxShadow },
  behind: { ...StyleSheet.absoluteFill },
  icon: { alignItems: 'flex-end' },
  veil: { backgroundColor: 'rgba(0,0,0,.25)' },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingVertical: 8,
    paddingHorizontal: 12,
    backgroundColor: 'rgba(255,255,255,.88)',
  },
});
