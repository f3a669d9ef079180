/*
 * Builds the help sheet of an exercise from optional parts: a reading text, the definition of a
 * word, and whatever the screen passes as children. The title sits in the sheet's header, apart
 * from the content. Definition draws the card of a word and leaves its synonyms and examples to
 * Explained, which drops out when there is no text. Nothing is stored here, so the screen decides
 * through the props which word is explained and when its sound is blocked.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { recordingName } from '@/foundation/englishExercises';
import type { ActivityItem, Maybe, ResourceActivity } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { AttachmentModal } from '@/ui/AttachmentModal';
import { RichText } from '@/ui/RichText';
import { SoundButton } from '@/ui/SoundButton';
import { Text } from '@/ui/Text';

/** A word with its definitions. */
export interface DefinedWord extends ActivityItem {
  readonly word?: string;
  readonly phonetic?: string;
  readonly pos?: string;
  readonly definition?: string;
  readonly synonyms?: string;
  readonly examples?: string;
}

/**
 * Each part can be left out by itself. Without itemDefinitions there is no definition card, and
 * then activity and playingDisable have no effect.
 */
interface Props {
  /** Always visible. */
  sub?: string;
  reading?: Maybe<string>;
  itemDefinitions?: Maybe<DefinedWord>;
  /** The exercise that the word belongs to. */
  activity?: Maybe<ResourceActivity>;
  /** Another recording is playing, or the student is speaking. */
  playingDisable?: boolean;
  children?: ReactNode;
}

/** The height of the closed sheet, which covers the page. */
export const COVERED = 54;

/** A sheet with help for an exercise, above its footer. */
export const AlwaysOpenModal = ({ sub, reading, itemDefinitions, activity, playingDisable, children }: Props) => (
  <AttachmentModal
    isOnGround={false}
    HeaderComponent={
      <Text kind="heading" role="none">
        {sub}
      </Text>
    }
  >
    <RichText html={reading} gap={8} />
    {itemDefinitions && <Definition word={itemDefinitions} activity={activity} disabled={playingDisable} />}
    {children}
  </AttachmentModal>
);

interface DefinitionProps {
  word: DefinedWord;
  activity: Props['activity'];
  disabled?: boolean;
}

/**
 * The file name of the recording is made from both the exercise and the word, so a caller that
 * passes a word with a sound should pass its activity too. A word without a recording gets no
 * button.
 */
const Definition = ({ word, activity, disabled }: DefinitionProps) => (
  <View style={styles.card}>
    <Text kind="strong">{`Definition of ${word.word ?? ''}`}</Text>
    <View style={styles.row}>
      <RichText html={word.phonetic} />
      {word.soundDownloadURL && (
        <SoundButton
          url={word.soundDownloadURL}
          filename={recordingName(activity, word)}
          size={20}
          disabled={disabled}
        />
      )}
    </View>
    {word.pos && (
      <Text kind="label" color={THEME.LINK}>
        {word.pos}
      </Text>
    )}
    <RichText kind="strong" html={word.definition} />
    <Explained title="Synonyms:" html={word.synonyms} />
    <Explained title="Example:" html={word.examples} />
  </View>
);

/**
 * The title is drawn together with its text or not at all, so a missing or empty text leaves no
 * lone heading.
 */
const Explained = ({ title, html }: { title: string; html?: string }) =>
  html ? (
    <View>
      <Text kind="label">{title}</Text>
      <RichText html={html} />
    </View>
  ) : null;

const styles = StyleSheet.create({
  card: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
