import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';

interface Props {
  name?: string;
  cover: Maybe<string>;
  /** Without it, the tile is no button. */
  onPress?: () => void;
  /** Shown below the name. */
  children?: ReactNode;
}

/** One of two covers side by side. */
export function BookTile({ name, cover, onPress, children }: Props) {
  const content = (
    <>
      <View style={styles.cover}>
        <ThumbnailImage source={{ uri: cover ?? undefined }} size="720" isForceResize style={styles.picture} />
      </View>
      <Text kind="strong" numberOfLines={1}>
        {name}
      </Text>
      {children}
    </>
  );
  if (!onPress) return <View style={styles.book}>{content}</View>;
  return (
    <Touchable onPress={onPress} style={styles.book}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  book: { gap: 6, width: '100%', maxWidth: 220 },
  cover: {
    aspectRatio: 2 / 3,
    marginBottom: 2,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
    boxShadow: SURFACES.card.boxShadow,
  },
  picture: { width: '100%', height: '100%', borderRadius: THEME.CARD_RADIUS },
});
