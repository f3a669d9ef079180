/*
 * Plays the whole table of animations at once, in tiles that wrap. One state drives them together,
 * so a single button stops and resumes them, and a new entry in the table appears here without a
 * change.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import { THEME } from '@/foundation/theme';
import { Animation } from '@/ui/Animation';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';

/**
 * Object.keys is typed as plain strings, so the cast is needed to look up an animation by its
 * name.
 */
const names = Object.keys(LottieAnimations) as (keyof typeof LottieAnimations)[];

export function Animations() {
  const [playing, setPlaying] = useState(true);
  return (
    <>
      <Button title={playing ? 'Pause' : 'Play'} variant="second" onPress={() => setPlaying(!playing)} />
      <View style={styles.all}>
        {names.map((name) => (
          <View key={name} style={styles.one}>
            <Animation source={LottieAnimations[name]} loop playing={playing} size={96} />
            <Text kind="note">{name}</Text>
          </View>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  all: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  one: { alignItems: 'center', padding: 6, borderRadius: THEME.RADIUS, backgroundColor: THEME.BG_PRIMARY },
});
