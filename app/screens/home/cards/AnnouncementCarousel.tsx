import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { AccessibilityInfo, View } from 'react-native';
import type { Announcement } from '@/foundation/records';
import { watchAppState } from '@/platform/appState';
import { Picture } from '@/ui/Picture';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import { useColumn } from './Section';
import { snapPlace, SnapRow } from './SnapRow';

/** So often the announcements stand one after the other: nobody comes to an end. */
const LAPS = 200;
/** How many are drawn on each side of the one that is seen. */
const NEAR = 2;

/** Whether somebody can see this page move, and has nothing against it. */
function useMayMove() {
  const isFocused = useIsFocused();
  const [isInFront, setInFront] = useState(true);
  const [isStill, setStill] = useState(true);
  useEffect(() => watchAppState((state) => setInFront(state === 'foreground')), []);
  useEffect(() => void AccessibilityInfo.isReduceMotionEnabled().then(setStill), []);
  return isFocused && isInFront && !isStill;
}

/** In a wide window the slides stand apart, and its neighbours look in. */
function useSlide() {
  const { column, side } = useColumn();
  return { width: column, height: Math.round((column * 69) / 130), side, gap: side ? 12 : 0 };
}

/** Keeps the place of the announcements until they are known, so that nothing jumps under a finger. */
export function AnnouncementPlaceholder() {
  const { width, height, gap } = useSlide();
  return (
    <Picture width={width} height={height} style={{ alignSelf: 'center', marginVertical: gap, borderRadius: gap }} />
  );
}

interface Props {
  items: readonly Announcement[];
  onPress: (item: Announcement) => void;
}

export function AnnouncementCarousel({ items, onPress }: Props) {
  const { width, height, side, gap } = useSlide();
  const mayMove = useMayMove();
  const step = width + gap;
  const laps = items.length > 1 ? LAPS : 1;
  const places = items.length * laps;

  const draw = (place: number, isSeen: boolean) => {
    const item = items[place % items.length];
    if (!item || place < 0 || place >= places) return null;
    return (
      <View key={place} aria-hidden={!isSeen} style={[snapPlace, { position: 'absolute', left: place * step }]}>
        <Touchable tabIndex={isSeen ? 0 : -1} onPress={() => onPress(item)} aria-label={item.name ?? undefined}>
          <ThumbnailImage
            source={{ uri: item.files?.[0]?.downloadUrl }}
            size="680"
            width={width}
            height={height}
            style={{ borderRadius: gap }}
          />
        </Touchable>
      </View>
    );
  };
  return (
    <SnapRow
      // After another one came, or the window was turned, it begins with the newest.
      key={`${items.length} ${width}`}
      places={places}
      step={step}
      start={items.length * Math.floor(laps / 2)}
      inset={side}
      plays={mayMove && items.length > 1}
    >
      {(seen) => (
        <View style={{ width: places * step, height, marginVertical: gap }}>
          {Array.from({ length: 2 * NEAR + 1 }, (_, index) => draw(seen - NEAR + index, index === NEAR))}
        </View>
      )}
    </SnapRow>
  );
}
