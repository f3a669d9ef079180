/*
 * Shows a text as a QR code with a logo over its middle. The drawing code is loaded late, and a
 * busy sign stands in its place until then. The frame has its full size from the start, so nothing
 * around it moves when the code appears.
 */
import { StyleSheet, View } from 'react-native';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { loadVector } from '@/platform/vector';
import { Busy } from '../Busy';
import { lateCode } from '../lateCode';
import { Picture } from '../Picture';

const { useCode } = lateCode(async () => {
  // Waits for both, so the drawing is not handed out before `loadVector` has finished.
  const [drawing] = await Promise.all([import('./Drawing'), loadVector()]);
  return drawing.default;
});

/** Shows a text as a QR code, with the school's logo in the middle. `label` is for screen readers. */
export function QrCode({ text, label, size = 180 }: { text: string; label: string; size?: number }) {
  const { code: Drawing } = useCode();
  return (
    <View accessible role="img" aria-label={label} style={[styles.code, { width: size, height: size }]}>
      {Drawing ? <Drawing text={text} edge={size} /> : <Busy />}
      <View style={styles.middle}>
        <Picture source={SCHOOL.logo} size={50} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  code: { alignItems: 'center', justifyContent: 'center' },
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
