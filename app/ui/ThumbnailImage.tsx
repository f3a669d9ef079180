import { Image } from 'expo-image';
import { memo, useState } from 'react';
import { memoIsEquivalent } from '@/foundation/appHelpers';
import { findPicture, isShipped, type PictureSource, TransformImageSameTokenNo } from '@/services/thumbnails';
import { Picture, type PictureProps } from './Picture';

interface Props extends Omit<PictureProps, 'source' | 'size'> {
  source: PictureSource;
  /** The edge of the small copy in pixels. Without it, the picture itself is drawn. */
  size?: number | string;
  /** Takes the small copy even where the picture itself is on the device. */
  isForceResize?: boolean;
}

const isOnDevice = (address: string) =>
  Image.getCachePathAsync(address).then(
    (path) => path !== null,
    () => false,
  );

/** A stored picture, drawn from its small copy where there is one. It stays as it is while its properties say the same. */
export const ThumbnailImage = memo(
  (props: Props) => <Attempts key={JSON.stringify([props.source, props.size, props.isForceResize])} {...props} />,
  memoIsEquivalent,
);
ThumbnailImage.displayName = 'ThumbnailImage';

function Attempts({ source, size, isForceResize, onError, ...rest }: Props) {
  const [attempt, setAttempt] = useState(() => ({ number: 1, drawn: TransformImageSameTokenNo(source, size) }));
  const { number, drawn } = attempt;

  async function next(): Promise<PictureSource> {
    const address = !isShipped(source) && source.uri;
    if (number === 2 || !address) return source;
    const usesPicture = !isForceResize && (await isOnDevice(address));
    return usesPicture ? source : { uri: await findPicture(address, size) };
  }
  async function tryNext() {
    onError?.();
    if (number < 3) setAttempt({ number: number + 1, drawn: await next() });
  }

  return (
    <Picture
      // The cloud may name the same address once more, which is then to be loaded again.
      key={number}
      source={!drawn || isShipped(drawn) ? drawn : drawn.uri}
      onError={() => void tryNext()}
      {...rest}
    />
  );
}
