import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SURFACES, THEME } from '@/foundation/theme';
import type { PictureSize } from '@/ui/Picture';
import { Fading, Shape } from '@/ui/placeholders/shapes';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import { BookCoverImages } from './bookCoverImages';

/** The usual shape of a cover, until the picture is loaded. */
const USUAL = 1 / 1.6;

interface Props {
  height?: number;
  /** Without an address, a cover of the app is shown. */
  bookUrl?: { readonly uri?: string };
  /** A name for screen readers. */
  name?: string;
  onBook?: () => unknown;
  onError?: () => void;
}

/** The cover of a book, as wide as its picture. With `onBook` it is a button. */
export function BookCoverCard({ height = 180, bookUrl, name, onBook, onError }: Props) {
  const [size, setSize] = useState<PictureSize>();
  const [isLoading, setLoading] = useState(true);
  const end = () => setLoading(false);
  const width = height * (bookUrl?.uri && size?.height ? size.width / size.height : USUAL);
  const cover = (
    <View style={[styles.card, { height, width }]}>
      <ThumbnailImage
        source={bookUrl?.uri ? bookUrl : BookCoverImages.NOVEL4}
        size="720"
        isForceResize
        fit="contain"
        onLoad={(loaded) => {
          setSize(loaded);
          end();
        }}
        onError={() => {
          end();
          onError?.();
        }}
        style={styles.picture}
      />
      {isLoading && (
        <View style={StyleSheet.absoluteFill}>
          <Fading>
            <Shape width={width} height={height} />
          </Fading>
        </View>
      )}
    </View>
  );
  if (!onBook) return cover;
  return (
    <Touchable aria-label={name} onPress={onBook}>
      {cover}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: THEME.CARD_RADIUS, overflow: 'hidden', boxShadow: SURFACES.card.boxShadow },
  picture: { width: '100%', height: '100%', borderRadius: 8 },
});
