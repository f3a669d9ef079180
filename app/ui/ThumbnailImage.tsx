import { Image } from 'expo-image';
import { memo, useState } from 'react';
import { memoIsEquivalent } from '@/foundation/appHelpers';
import { findPicture, isShipped, type PictureSource, TransformImageSameTokenNo } from '@/services/thumbnails';
import { Picture, type PictureProps } from './Picture';

interface Props extends Omit<PictureProps, 'source' | 'size'> {
  source: PictureSource;
  /** Width and height of the small copy in pixels. Without it, the original is shown. */
  size?: number | string;
  /** Uses the small copy even if the original is on the device. */
  isForceResize?: boolean;
}

const isOnDevice = (address: string) =>
  Image.getCachePathAsync(address).then(
    (path) => path !== null,
    () => false,
  );

/** Shows a stored picture by its small copy, if there is one. It is only drawn again if its properties have changed. */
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
      // The new key loads the picture again, even if the cloud gives the same address.
      key={number}
      source={!drawn || isShipped(drawn) ? drawn : drawn.uri}
      onError={() => void tryNext()}
      {...rest}
    />
  );
}
