/*
 * Lays out avatars, sound and icon buttons, word chips and credit footers in their sizes and
 * states. Handlers that should take time share `moment`, a promise that settles after a pause. The
 * `uploading` flag belongs to the first avatar picker alone; the other pieces have fixed props, so
 * they look the same on each render.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { SURFACES, THEME } from '@/foundation/theme';
import { AvatarIcon } from '@/ui/AvatarIcon';
import { AvatarPicker } from '@/ui/AvatarPicker';
import { Card } from '@/ui/Card';
import { DictionaryIcon } from '@/ui/DictionaryIcon';
import { GradientBackground } from '@/ui/GradientBackground';
import { Picture } from '@/ui/Picture';
import { SchoolCreditsFooter } from '@/ui/SchoolCreditsFooter';
import { SoundButton } from '@/ui/SoundButton';
import { SquareIcon } from '@/ui/SquareIcon';
import { VoiceButton } from '@/ui/VoiceButton';
import { WordBankChip } from '@/ui/WordBankChip';

/**
 * Settles after 1500 ms and has no path that rejects. Returning the promise matters: a component
 * that awaits its handler can show that it is busy for that time.
 */
const moment = () => new Promise((done) => setTimeout(done, 1500));

export function SmallPieces() {
  // Only the first picker reads this. The second gets `moment` directly and no flag from here, and
  // the third has `uploading` set for good, so the busy look can be seen without a press.
  const [uploading, setUploading] = useState(false);
  // The flag goes up before the wait and down after it. Without the `await` both updates would
  // fall into the same batch and the busy look would not appear. Since `moment` can't reject,
  // there is no `finally`; a handler that can fail would need one, or the flag would stay up.
  const change = async () => {
    setUploading(true);
    await moment();
    setUploading(false);
  };
  // The voice button comes in three sizes, 40, 28 and 16. The last chip is disabled yet marked as
  // selected and takes its colours from outside, next to a chip that is disabled only. The footer
  // is drawn twice, once on the gradient and once with `noBackground`.
  return (
    <>
      <Card style={styles.many}>
        <AvatarPicker avatar={IMAGES.AVATAR_ACCOUNT} uploading={uploading} onChangePhoto={change} />
        <AvatarPicker avatar={IMAGES.FIRLURL1} update onChangePhoto={moment} size={110} />
        <AvatarPicker uploading size={110} />
        <AvatarPicker notChange noShadow size={70} />
      </Card>
      <Card style={styles.many}>
        <VoiceButton size={40} onPlaying={moment} style={styles.lit} />
        <VoiceButton size={28} space={15} onPlaying={moment} style={styles.lit} />
        <VoiceButton size={16} isSmall onPlaying={moment} style={styles.lit} />
        <SoundButton size={20} url="" filename="" />
        <SquareIcon size={40} space={10} source={IMAGES.VIDEO_SEARCH} />
        <AvatarIcon width={40} height={40} opacity={0.5} />
        <Picture size={40} round />
        <AvatarIcon width={40} height={40} color={THEME.LINK} />
        <DictionaryIcon width={40} height={40} />
        <DictionaryIcon width={16} height={16} fill={THEME.RED} />
      </Card>
      <View style={styles.words}>
        <WordBankChip text="rainbow" onPress={moment} />
        <WordBankChip text="window" disabled />
        <WordBankChip text="Noun" disabled aria-selected viewStyle={styles.chosen} textStyle={styles.white} />
      </View>
      <GradientBackground style={styles.part}>
        <SchoolCreditsFooter onContact={moment} showPoweredBy />
      </GradientBackground>
      <GradientBackground noBackground style={styles.part}>
        <SchoolCreditsFooter hideKnownBy />
      </GradientBackground>
    </>
  );
}

/**
 * `lit` borrows only the shadow of the card surface, not its other properties, so a change to that
 * shadow reaches the voice buttons too.
 */
const styles = StyleSheet.create({
  many: { flexWrap: 'wrap', justifyContent: 'center' },
  lit: { boxShadow: SURFACES.card.boxShadow },
  words: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chosen: { backgroundColor: THEME.PRIMARY },
  white: { color: THEME.WHITE },
  part: { paddingVertical: 24 },
});
