import { StyleSheet } from 'react-native';
import { strings } from '@/foundation/translator';
import { Dialog } from '@/ui/Dialog';
import { QrCode } from '@/ui/QrCode';

interface Props {
  open: boolean;
  /** The key of the student. A lecturer or a parent can scan it. */
  text: string;
  onClose: () => void;
}

export const QrDialog = ({ open, text, onClose }: Props) => (
  <Dialog open={open} label={strings('scanMyQR')} onClose={onClose} style={styles.box}>
    <QrCode text={text} label={strings('scanMyQR')} />
  </Dialog>
);

const styles = StyleSheet.create({ box: { width: 'auto', padding: 28 } });
