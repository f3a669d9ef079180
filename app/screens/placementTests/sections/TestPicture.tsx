/*
 * Shows a stored file at its own proportions and, unless it is fixed, opens it through
 * `viewImage`.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { StoredFile } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { Picture, type PictureSize } from '@/ui/Picture';
import { Touchable } from '@/ui/Touchable';
import { useTaking } from './taking';

interface Props {
  file: StoredFile;
  /** The picture can't be enlarged. */
  isFixed?: boolean;
}

/** A picture as wide as its section. A touch enlarges it. */
export function TestPicture({ file, isFixed }: Props) {
  const { viewImage } = useTaking();
  // A ratio of 3 to 2 holds the place until `onLoad` reports the real size: 300 wide gives 200
  // high.
  const [{ width, height }, setSize] = useState<PictureSize>({ width: 3, height: 2 });
  const picture = (
    <Picture
      source={file.downloadUrl}
      fit="contain"
      width="100%"
      label={isFixed ? strings('photo') : undefined}
      onLoad={setSize}
      style={[styles.picture, { aspectRatio: width / height }]}
    />
  );
  // A fixed picture carries the label itself. Otherwise the button around it has the label, and
  // the picture gets none.
  if (isFixed) return picture;
  return (
    <Touchable aria-label={strings('photo')} onPress={() => viewImage(file)}>
      {picture}
    </Touchable>
  );
}

const styles = StyleSheet.create({ picture: { maxHeight: 240, alignSelf: 'center', backgroundColor: 'transparent' } });
