/*
 * Draws the announcements at the top of the home page, over a blurred copy of the first picture of
 * the one in view. The carousel reports the index it shows through onSeen, and that index picks
 * the picture behind and marks the dot. A pressed dot goes the other way: it moves the carousel
 * through its ref. While the items are null a placeholder stands in for the carousel, and an empty
 * list leaves just the veiled header.
 */
import { useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { Announcement } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import { AnnouncementCarousel, AnnouncementPlaceholder } from '../cards/AnnouncementCarousel';
import type { SnapRowHandle } from '@/ui/SnapRow';
import { pictureMoves } from './pictureMoves';
import { useHeader } from './useHeader';

interface Props {
  /** Null until they are known. */
  items: readonly Announcement[] | null;
  scrolled: Animated.Value;
  onPress: (item: Announcement) => void;
}

/** The announcements, over a blurred copy of the visible one. */
export function Announcements({ items, scrolled, onPress }: Props) {
  const { picture, overlap } = useHeader();
  const [seen, setSeen] = useState(0);
  const row = useRef<SnapRowHandle>(null);
  // Undefined while the items are unknown, and also if the list is empty, the index lies past its
  // end or the announcement has no file. Then no picture is drawn and the veil alone fills the
  // header.
  const behind = items?.[seen]?.files?.[0]?.downloadUrl;
  return (
    <>
      <Animated.View style={[styles.header, { height: picture }, pictureMoves(scrolled, picture)]}>
        {behind && (
          <ThumbnailImage
            source={{ uri: behind }}
            size="680"
            blur={30}
            width="100%"
            height="100%"
            style={styles.blurred}
          />
        )}
        <View style={[StyleSheet.absoluteFill, styles.veil]} />
      </Animated.View>
      <View style={{ marginTop: -overlap }}>
        {!items && <AnnouncementPlaceholder isCard />}
        {!!items?.length && (
          <>
            <AnnouncementCarousel isCard ref={row} items={items} onPress={onPress} onSeen={setSeen} />
            <Dots items={items} seen={seen} onDot={(index) => row.current?.move(index - seen)} />
          </>
        )}
      </View>
    </>
  );
}

interface DotsProps {
  items: readonly Announcement[];
  seen: number;
  onDot: (index: number) => void;
}

/**
 * The row moves by a step and not to a target: with index 1 in view, the dot of index 3 makes the
 * parent call move(3 - 1), two further. Each dot is 8 wide, but its place is 24 by 44, so that a
 * finger can hit it.
 */
const Dots = ({ items, seen, onDot }: DotsProps) => (
  <View style={styles.dots}>
    {items.map(({ key, name }, index) => (
      <Touchable
        key={key}
        aria-label={`${index + 1} / ${items.length} ${name ?? ''}`}
        aria-selected={index === seen}
        onPress={() => onDot(index)}
        style={styles.place}
      >
        <View style={[styles.dot, index !== seen && styles.other]} />
      </Touchable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  header: { overflow: 'hidden' },
  // Otherwise the blurred edges would be visible.
  blurred: { transform: [{ scale: 1.2 }] },
  // Covers the picture, so that the school's name can be read on it.
  veil: { backgroundColor: 'rgba(255,255,255,.45)' },
  dots: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', marginTop: -15 },
  place: { width: 24, height: 44, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: THEME.PRIMARY },
  other: { opacity: 0.4, transform: [{ scale: 0.6 }] },
});
