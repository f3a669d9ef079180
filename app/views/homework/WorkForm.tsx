import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WorkFile } from '@/foundation/records';
import { AttachButtons } from '@/foundation/tables/buttonTables';
import { strings } from '@/foundation/translator';
import { ActionSheet } from '@/ui/ActionSheet';
import type { SheetHandle } from '@/ui/BottomSheet';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { WorkFileRow } from './WorkFileRow';

interface Props {
  text: string;
  placeholder: string;
  /** The least height of the text. */
  textHeight?: number;
  attachTitle: string;
  submitTitle: string;
  /** The main button of the page is another one, for example the one that ends an exam. */
  isPart?: boolean;
  files: readonly WorkFile[];
  /** Shows the size of each file. */
  areSized?: boolean;
  /** The file that is being opened. */
  opening: WorkFile | null;
  /** Nothing can be changed. */
  locked: boolean;
  /** Files can't be opened either. */
  closed?: boolean;
  onChangeText: (text: string) => void;
  onAttach: (kind: (typeof AttachButtons)[number]) => void;
  onSubmit: () => unknown;
  onOpenFile: (file: WorkFile) => unknown;
  onRemoveFile: (file: WorkFile) => unknown;
  /** Shown between the buttons and the files. */
  children?: ReactNode;
}

/** The text and files of a submission. */
export function WorkForm({ locked, closed = false, children, ...rest }: Props) {
  const menu = useRef<SheetHandle>(null);
  return (
    <>
      <Input
        multiline
        placeholder={rest.placeholder}
        value={rest.text}
        minHeight={rest.textHeight}
        onChange={rest.onChangeText}
        disabled={locked}
      />
      <View style={styles.row}>
        <Button
          title={rest.attachTitle}
          icon="paperclip"
          variant="second"
          disabled={locked}
          onPress={() => menu.current?.open()}
          style={styles.grow}
        />
        <Button
          title={rest.submitTitle}
          variant={rest.isPart ? 'second' : 'main'}
          disabled={locked}
          onPress={rest.onSubmit}
          style={styles.grow}
        />
      </View>
      {children}
      {rest.files.map((file) => (
        <WorkFileRow
          key={'uri' in file ? file.uri : file.key}
          file={file}
          isSized={rest.areSized}
          opening={rest.opening === file}
          disabled={closed}
          onOpen={() => rest.onOpenFile(file)}
          onRemove={locked ? undefined : () => rest.onRemoveFile(file)}
        />
      ))}
      <ActionSheet entries={AttachButtons} label={strings('attach')} modalRef={menu} onChoose={rest.onAttach} />
    </>
  );
}

const styles = StyleSheet.create({
  // Enlarged words put one button below the other.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'stretch', gap: 12 },
  grow: { flexGrow: 1 },
});
