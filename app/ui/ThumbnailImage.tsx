import { Image } from 'expo-image';
import { memo, useRef, useState } from 'react';
import { memoIsEquivalent } from '@/foundation/appHelpers';
import { findPicture, isShipped, type PictureSource, TransformImageSameTokenNo } from '@/foundation/thumbnails';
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
  const [drawn, setDrawn] = useState(() => TransformImageSameTokenNo(source, size));
  const failures = useRef(0);

  async function tryNext() {
    onError?.();
    failures.current += 1;
    if (failures.current > 2) return;
    const address = !isShipped(source) && source.uri;
    if (failures.current === 2 || !address) return setDrawn(source);
    const usesPicture = !isForceResize && (await isOnDevice(address));
    setDrawn(usesPicture ? source : { uri: await findPicture(address, size) });
  }

  return <Picture source={!drawn || isShipped(drawn) ? drawn : drawn.uri} onError={() => void tryNext()} {...rest} />;
}
