import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { toCalendar } from '@/foundation/formatUtils';
import type { Announcement, NewsVideo } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';

export interface NewsRowProps {
  item: Announcement;
  onPress: () => void;
}

export const NewsRow = ({ item, onPress }: NewsRowProps) => (
  <Row item={item} onPress={onPress}>
    <ThumbnailImage source={{ uri: item.files?.[0]?.downloadUrl }} size="400" width={80} height={80} />
  </Row>
);

export const VideoNewsRow = ({ item, onPress }: NewsRowProps & { item: NewsVideo }) => (
  <Row item={item} onPress={onPress}>
    {item.youtubeId && <VideoThumbnailPlayer videoId={item.youtubeId} disabled hideIcon style={styles.still} />}
    <View style={styles.play}>
      <View style={styles.triangle} />
    </View>
  </Row>
);

/** The title, with a picture beside it. */
const Row = ({ item, onPress, children }: NewsRowProps & { children: ReactNode }) => (
  <Touchable onPress={onPress} style={styles.item}>
    <View style={styles.row}>
      <Text kind="strong" numberOfLines={3} style={styles.name}>
        {item.name}
      </Text>
      <View aria-hidden style={styles.square}>
        {children}
        <LinearGradient colors={['transparent', 'rgba(0,0,0,0.3)']} style={styles.shade} />
      </View>
    </View>
    <Text kind="note" style={styles.date}>
      {toCalendar(item.created_at)}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  item: { paddingVertical: 14, gap: 8, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  row: { flexDirection: 'row', gap: 16 },
  name: { flex: 1 },
  square: {
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: THEME.CARD_RADIUS,
    overflow: 'hidden',
    boxShadow: SURFACES.card.boxShadow,
  },
  shade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  date: { fontSize: THEME.FONT_S },
  still: { position: 'absolute', width: 80, height: 80, aspectRatio: undefined },
  play: {
    zIndex: 1,
    width: 25,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: 'rgba(0,0,0,.5)',
  },
  triangle: {
    marginLeft: 2,
    borderTopWidth: 5,
    borderBottomWidth: 5,
    borderLeftWidth: 9,
    borderColor: 'transparent',
    borderLeftColor: THEME.WHITE,
  },
});
