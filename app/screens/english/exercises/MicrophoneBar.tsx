import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { Microphone } from '@/stores/exercise/Microphone';
import { MicrophoneButton } from '@/ui/MicrophoneButton';
import { HoldToSpeakTip } from '@/views/speaking/HoldToSpeakTip';

interface Props {
  microphone: Microphone;
  onHold: () => void;
  /** Something plays. */
  disabled: boolean;
  size?: number;
  /** Room below it, such as for a sheet. */
  below?: number;
}

/** The microphone of an exercise, with what it has to say. */
export const MicrophoneBar = observer(function MicrophoneBar({ microphone, onHold, disabled, size, below }: Props) {
  const { state, tip } = microphone;
  return (
    <View style={[styles.bar, { paddingBottom: below }]}>
      <View>
        {tip && <HoldToSpeakTip problem={tip === 'hold' ? undefined : tip} />}
        <MicrophoneButton
          size={size}
          disabled={disabled || state === 'closing'}
          listening={state === 'listening'}
          onPress={microphone.touch}
          onLongPress={onHold}
          onPressOut={microphone.release}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({ bar: { alignItems: 'center', pointerEvents: 'box-none' } });
