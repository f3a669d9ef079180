import { useEffect, useEffectEvent } from 'react';
import { lostPhotos, type PickedFile } from '@/platform/pickers';
import { getPickingField, setPickingField } from '@/services/appStorage';
import { untilClosed } from '@/ui/untilClosed';

async function lostIn(field: string): Promise<readonly PickedFile[]> {
  if ((await getPickingField()) !== field) return [];
  void setPickingField(null);
  return lostPhotos();
}

/**
 * Android may close the app while its camera is open. The photo then comes back to the field that had asked for it: `add`
 * gets it when that is there again. Pass everything that is being picked to the result.
 */
export function useLostPhoto(field: string, add: (photos: readonly PickedFile[]) => unknown) {
  const onLost = useEffectEvent(add);
  useEffect(() => untilClosed(lostIn(field), (photos) => photos.length && onLost(photos)), [field]);
  return function following<Picked>(picking: Promise<Picked>): Promise<Picked> {
    void setPickingField(field);
    return picking.finally(() => void setPickingField(null));
  };
}
