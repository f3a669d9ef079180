/*
 * Shows the teacher's side of a work, from the title down to the instruction, and offers a
 * function to open its file. Both functions take the texts from `classworkData` if the work has
 * it, and otherwise from the work itself. The component only draws: the parent starts the opening
 * in `onOpen` and reports it through `opening`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { toDate } from '@/foundation/dates';
import type { ClassworkAssignment, Maybe } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { openFile } from '@/ui/openFile';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { Section } from '../Section';
import { AttachmentPreviewTile } from './AttachmentPreviewTile';

/** Opens the file that belongs to a work. */
export function openGiven(work: ClassworkAssignment) {
  const { downloadUrl, fileName } = work.classworkData ?? work;
  // The second of creation goes before the file name, so that files of the same name from
  // different works can be told apart: 1700000000999 ms and "a.pdf" give "1700000000a.pdf".
  // Without a creation time the number is 0.
  const seconds = work.created_at ? Math.floor(toDate(work.created_at).getTime() / 1000) : 0;
  return openFile(downloadUrl, `${seconds}${fileName ?? ''}`, fileName ?? 'unknown');
}

interface Props {
  work: ClassworkAssignment;
  points: string;
  /**
   * Already written out as a text. If it is null or empty, the `noDeadline` text stands in its
   * place.
   */
  deadline: Maybe<string>;
  /** The file is being opened. */
  opening: boolean;
  onOpen: () => unknown;
  /** Shown beside the points. */
  grade?: ReactNode;
  /**
   * Stands between the points and the attached file.
   */
  children?: ReactNode;
}

/** What the teacher has written about a work. */
export function WorkContent({ work, points, deadline, opening, onOpen, grade, children }: Props) {
  // The choice is made for the whole object: a field that is missing in `classworkData` is not
  // looked up in the work.
  const { title, name, instruction, downloadUrl, fileName } = work.classworkData ?? work;
  return (
    <>
      <Text kind="title">{title || name}</Text>
      <View style={styles.row}>
        <View style={styles.grow}>
          <Text>{points}</Text>
          <Text kind="note">{deadline || strings('noDeadline')}</Text>
        </View>
        {grade}
      </View>
      {children}
      {downloadUrl && (
        <Section title={strings('attach')}>
          <AttachmentPreviewTile fileName={fileName || 'unknown'} preview={opening} previewFile={onOpen} />
        </Section>
      )}
      {instruction && (
        <Section title={strings('introduction')}>
          <RichText html={instruction} gap={0} />
        </Section>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 16 },
  grow: { flex: 1 },
});
