import { type ComponentProps, type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { Busy } from '../Busy';
import { Picture } from '../Picture';

type Drawn = ComponentType<ComponentProps<(typeof import('./Drawing'))['default']>>;

/** Shows a text as a QR code, with the school's logo in the middle. `label` is for screen readers. */
export function QrCode({ text, label, size = 180 }: { text: string; label: string; size?: number }) {
  const [Drawing, setDrawing] = useState<Drawn>();
  useEffect(() => {
    import('./Drawing').then(
      (module) => setDrawing(() => module.default),
      () => {},
    );
  }, []);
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
