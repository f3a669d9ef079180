/*
 * Opens the image viewer on the pictures among a list of attachments, starting at the one that was
 * pressed, and closing it goes back.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { Routes } from '@/foundation/routes';
import { ImageViewer } from '@/ui/ImageViewer';
import { useAppNavigation } from '@/ui/navigation';

export default function ImageViewerScreen() {
  const { goBack } = useAppNavigation();
  const { data, index = 0 } = useRoute<RouteProp<Routes, 'VIEW_BIG_IMAGE'>>().params;
  const pictures = data.filter(({ type }) => type === 'image');
  // The index counts all the data, but the viewer needs a position among the pictures. With a
  // document, picture A and picture B, index 2 is B, which is picture 1. A pressed item that is no
  // picture, or an index out of range, starts at 0.
  const pressed = data[index];
  return (
    <ImageViewer
      pictures={pictures.map(({ downloadUrl, uri }) => downloadUrl || uri || '')}
      index={Math.max(pressed ? pictures.indexOf(pressed) : 0, 0)}
      onClose={goBack}
    />
  );
}
