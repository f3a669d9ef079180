import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Icon } from './Icon';
import { Slider } from './Slider';
import { Text } from './Text';
import { Touchable } from './Touchable';

interface BrightnessProps {
  /** From 0 to 1. */
  brightness: number;
  /** Called while the slider moves. */
  onChangeBrightness: (value: number) => void;
}

/** Sets the brightness of the window while the person reads. */
export const BrightnessRow = ({ brightness, onChangeBrightness }: BrightnessProps) => (
  <View style={styles.brightness}>
    <Icon name="moon" size={20} />
    <View style={styles.slider}>
      <Slider
        label={strings('brightness')}
        value={brightness}
        maximum={1}
        text={`${Math.round(brightness * 100)} %`}
        step={0.1}
        onMove={onChangeBrightness}
      />
    </View>
    <Icon name="sun" size={20} />
  </View>
);

interface ZoomProps {
  onzoomOut: () => void;
  onzoomIn: () => void;
}

/** Makes the document smaller or larger. */
export const ZoomRow = ({ onzoomOut, onzoomIn }: ZoomProps) => (
  <View style={styles.zoom}>
    <Touchable aria-label={strings('smallerText')} onPress={onzoomOut} style={styles.half}>
      <Text kind="strong" style={{ fontSize: 18 }}>
        A
      </Text>
    </Touchable>
    <View style={styles.line} />
    <Touchable aria-label={strings('largerText')} onPress={onzoomIn} style={styles.half}>
      <Text kind="strong" style={{ fontSize: 24 }}>
        A
      </Text>
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  brightness: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 16 },
  slider: { width: 200, flexDirection: 'row' },
  zoom: { flexDirection: 'row', alignItems: 'center' },
  half: { flex: 1, height: 72, alignItems: 'center', justifyContent: 'center' },
  line: { width: 1, height: 32, backgroundColor: THEME.BORDER_LIGHT_COLOR },
});
