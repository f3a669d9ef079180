import { useIsFocused } from '@react-navigation/native';
import { type Ref, useEffect, useState } from 'react';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';
import type { Announcement } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { watchAppState } from '@/platform/appState';
import { useColumn } from '@/ui/column';
import { Picture } from '@/ui/Picture';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import { SnapRow, type SnapRowHandle } from '@/ui/SnapRow';

/** The announcements are repeated so often that people never get to the end. */
const LAPS = 200;

/** Whether slides may move by themselves: only if the page is visible and the device is not set to reduce motion. */
function useMayMove() {
  const isFocused = useIsFocused();
  const [isInFront, setInFront] = useState(true);
  const [isStill, setStill] = useState(true);
  useEffect(() => watchAppState((state) => setInFront(state === 'foreground')), []);
  useEffect(() => void AccessibilityInfo.isReduceMotionEnabled().then(setStill), []);
  return isFocused && isInFront && !isStill;
}

/** The size of a slide. In a wide window, parts of its neighbours are visible. */
function useSlide(isCard = false) {
  const { column, side } = useColumn();
  const edge = isCard ? THEME.BODY_HORIZONTAL : 0;
  const width = column - 2 * edge;
  return {
    width,
    height: Math.round((width * 69) / 130),
    side: side + edge,
    gap: edge || (side ? 12 : 0),
    radius: isCard ? THEME.RADIUS : side ? 12 : 0,
  };
}

/** Keeps the place of the announcements until they are read, so that nothing moves below them later. */
export function AnnouncementPlaceholder({ isCard }: { isCard?: boolean }) {
  const { width, height, gap, radius } = useSlide(isCard);
  return (
    <Picture width={width} height={height} style={{ alignSelf: 'center', marginVertical: gap, borderRadius: radius }} />
  );
}

interface Props {
  items: readonly Announcement[];
  onPress: (item: Announcement) => void;
  /** Shows each as a card that does not move by itself. */
  isCard?: boolean;
  /** Gets the index of the visible announcement. */
  onSeen?: (index: number) => void;
  ref?: Ref<SnapRowHandle>;
}

export function AnnouncementCarousel({ items, onPress, isCard = false, onSeen, ref }: Props) {
  const { width, height, side, gap, radius } = useSlide(isCard);
  const mayMove = useMayMove();
  const step = width + gap;
  const laps = items.length > 1 ? LAPS : 1;
  const places = items.length * laps;
  // The first picture is loaded alone: on a slow connection all at once would take as long as the last.
  const [hasFirst, setHasFirst] = useState(false);

  const draw = (place: number, isSeen: boolean) => {
    const item = items[place % items.length];
    if (!item) return null;
    return (
      <View aria-hidden={!isSeen} style={{ marginVertical: gap }}>
        <Touchable tabIndex={isSeen ? 0 : -1} onPress={() => onPress(item)} aria-label={item.name ?? undefined}>
          <ThumbnailImage
            source={{ uri: isSeen || hasFirst ? item.files?.[0]?.downloadUrl : undefined }}
            size="680"
            onLoad={() => setHasFirst(true)}
            onError={() => setHasFirst(true)}
            width={width}
            height={height}
            style={[{ borderRadius: radius }, isCard && styles.card]}
          />
        </Touchable>
      </View>
    );
  };
  return (
    <SnapRow
      // When an announcement was added or the window was turned, it starts again with the latest.
      key={`${items.length} ${width}`}
      ref={ref}
      places={places}
      step={step}
      start={items.length * Math.floor(laps / 2)}
      inset={side}
      plays={mayMove && !isCard && items.length > 1}
      onPlace={onSeen && ((place) => onSeen(place % items.length))}
    >
      {draw}
    </SnapRow>
  );
}

const styles = StyleSheet.create({ card: { boxShadow: SURFACES.floating.boxShadow } });
