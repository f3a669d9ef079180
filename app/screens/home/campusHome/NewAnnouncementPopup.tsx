/*
 * Waits for the store to hold a new announcement, loads its picture and shows it in a dialog. The
 * dialog closes through the store, either by its timer or by the user.
 */
import { useIsFocused } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import { translator } from '@/foundation/translator';
import { useStores } from '@/stores';
import { Dialog } from '@/ui/Dialog';
import { Picture } from '@/ui/Picture';
import { untilClosed } from '@/ui/untilClosed';
import { fetchPopupPicture, type PopupPicture, popupSize } from './popupPicture';

const STAYS = 6000;

/**
 * Shows the picture of the latest announcement for a moment, as soon as it is loaded and no other page covers the tabs.
 */
export const NewAnnouncementPopup = observer(function NewAnnouncementPopup() {
  const { home } = useStores();
  const isInFront = useIsFocused();
  const { newAnnouncements: item, closeNewAnnouncement } = home;
  const [picture, setPicture] = useState<PopupPicture | null>(null);
  useEffect(() => (item ? untilClosed(fetchPopupPicture(item), setPicture) : undefined), [item]);
  // The state keeps the former picture until the next one is loaded, so it has to belong to the
  // present announcement. If no picture could be loaded, it is null and nothing is shown.
  if (!item || picture?.item !== item || !isInFront) return null;
  return <Popup picture={picture} onClose={closeNewAnnouncement} />;
});

function Popup({ picture, onClose }: { picture: PopupPicture; onClose: () => void }) {
  const { width, height } = popupSize(picture, useWindowDimensions());
  // The time starts anew when the size changes, for example when the device is turned. If another
  // page covers the tabs, the popup is removed and its timer cleared; the announcement stays in
  // the store and gets its full time once the tabs are in front again.
  useEffect(() => {
    const timer = setTimeout(onClose, STAYS);
    return () => clearTimeout(timer);
  }, [width, height, onClose]);
  const name = textIn(translator.locale, picture.item);
  return (
    <Dialog still label={name} onClose={onClose} style={[styles.popup, { width, height }]}>
      <Picture source={picture.uri} width={width} height={height} label={name} style={styles.picture} />
    </Dialog>
  );
}

const RADIUS = 12;

const styles = StyleSheet.create({
  popup: { maxWidth: 'auto', padding: 0, borderRadius: RADIUS },
  picture: { borderRadius: RADIUS },
});
