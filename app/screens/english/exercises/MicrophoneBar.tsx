/*
 * Draws the microphone button for a HearAndSay store, with the tip that the store asks for. The
 * store's state and tip decide what is shown, and presses go back to it through touch and release.
 * A long press goes to the parent instead, through onHold.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { HearAndSay } from '@/stores/english/HearAndSay';
import { MicrophoneButton } from '@/ui/MicrophoneButton';
import { HoldToSpeakTip } from '@/views/speaking/HoldToSpeakTip';

interface Props {
  sound: HearAndSay;
  onHold: () => void;
  size?: number;
  /** Space below it, for example for a sheet. */
  below?: number;
}

/** The microphone of an exercise, with its hints. */
export const MicrophoneBar = observer(function MicrophoneBar({ sound, onHold, size, below }: Props) {
  // Any tip suppresses the listening look, even in the listening state. The 'hold' tip shares a
  // wrapper with the button, while other tips are passed on as a problem and stand above it.
  const { state, tip } = sound;
  return (
    <View style={[styles.bar, { paddingBottom: below }]}>
      {tip && tip !== 'hold' && <HoldToSpeakTip problem={tip} />}
      <View>
        {tip === 'hold' && <HoldToSpeakTip />}
        <MicrophoneButton
          size={size}
          disabled={state === 'playing' || state === 'closing'}
          listening={state === 'listening' && !tip}
          onPress={sound.touch}
          onLongPress={onHold}
          onPressOut={sound.release}
        />
      </View>
    </View>
  );
});

/**
 * With box-none the empty parts of the bar let touches through to what lies beneath, while the
 * button still gets its own.
 */
const styles = StyleSheet.create({ bar: { alignItems: 'center', pointerEvents: 'box-none' } });
