/*
 * Puts the common parts of a set above the content of a section, in a fixed order. Points and name
 * don't depend on `has`; the other parts appear if the section lists them and the set has them.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { SURFACES } from '@/foundation/theme';
import { QuestionContent } from '@/ui/QuestionContent';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { Section } from '@/views/Section';
import { TestPicture } from './TestPicture';
import { firstFile, type SectionProps } from './taking';

/**
 * `richName` doesn't decide whether the name is shown, but how: as HTML with it, as plain strong
 * text without it.
 */
type Part = 'title' | 'picture' | 'richName' | 'topic' | 'topicPicture';

interface Props extends SectionProps {
  /** What this kind of set shows besides its points and its name. */
  has?: readonly Part[];
  children: ReactNode;
}

/** The frame of all sections: points, instruction, and the text or picture that the questions are about. */
export function SetCard({ set, has = [], children }: Props) {
  const { point, title, name, topicString, topicFile, files } = set;
  const shows = (part: Part) => has.includes(part);
  const [picture, topicPicture] = [firstFile(files), firstFile(topicFile)];
  // Points of 0 or null draw no line at all, because the check is for a truthy value.
  return (
    <Section style={styles.set}>
      {point ? <Text kind="note">{`${point} point(s) `}</Text> : null}
      {shows('title') && title ? <Text kind="heading">{title}</Text> : null}
      {shows('picture') && picture && <TestPicture file={picture} isFixed />}
      {name && (shows('richName') ? <RichText html={name} selectable /> : <Text kind="strong">{name}</Text>)}
      {shows('topic') && <QuestionContent textOptions={topicString} />}
      {shows('topicPicture') && topicPicture && <TestPicture file={topicPicture} />}
      {children}
    </Section>
  );
}

const styles = StyleSheet.create({ set: { ...SURFACES.card, padding: 14 } });
