/*
 * Shows classwork cards, attachments, a pager and the footers of an exercise, partly wired
 * together. The attach button opens the sheet through its ref, and the entry chosen there is
 * repeated by the snackbar through another ref. The pager and the first footer share one page
 * number, so moving by either keeps both in step.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { schoolTime } from '@/foundation/schoolTime';
import { SUBMIT_TYPES } from '@/foundation/tables/activityTables';
import { AttachButtons } from '@/foundation/tables/buttonTables';
import { ActionSheet } from '@/ui/ActionSheet';
import type { SheetHandle } from '@/ui/BottomSheet';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { Pager } from '@/ui/Pager';
import { Snackbar, type SnackbarHandle } from '@/ui/Snackbar';
import { Text } from '@/ui/Text';
import { ExerciseFooter } from '@/views/ExerciseFooter';
import { AttachmentPreviewTile } from '@/views/homework/AttachmentPreviewTile';
import { ClassworkCard } from '@/views/homework/ClassworkCard';

const nothing = () => {};
/**
 * Goes to the second card in place of the plain type text that the other two cards get.
 */
const exam = { key: 1, name: 'ប្រឡងដោយមានរយៈពេល', enname: 'Timed exam' };
/**
 * Serves as the title of a card and, with .pdf added, as a file name, to show how both handle a
 * text that is too long for one line.
 */
const long =
  'Measure the height of the main building with a rope, a tape measure and Pythagoras, and draw what you did';

/** What students do for a class at home. */
export function Homework() {
  // This ref and the next are null until their components are mounted, so they are called with ?.
  // and a call before that does nothing.
  const sheet = useRef<SheetHandle>(null);
  const snackbar = useRef<SnackbarHandle>(null);
  // Counts from 0. The first footer adds 1 and takes the rest of a division by 3, so page 2 leads
  // back to 0. The 3 has to match the number of items in the pager.
  const [page, setPage] = useState(0);
  return (
    <>
      <ClassworkCard title="ត្រីកោណក្នុងផ្ទះខ្ញុំ" type="Homework" point={10} dueDate={schoolTime()} onPress={nothing} />
      <ClassworkCard title={long} examType={exam} typeKey={1} point={20} onPress={nothing} />
      <ClassworkCard disabled title="Seen by a teacher" type="Homework" point={5} />
      <AttachmentPreviewTile fileName="Pythagoras.pdf" preview={false} previewFile={nothing} />
      <AttachmentPreviewTile preview fileName={`${long}.pdf`} previewFile={nothing} />
      <Button title="Attach" variant="second" onPress={() => sheet.current?.open()} />
      <ActionSheet
        entries={AttachButtons}
        label="Attach"
        modalRef={sheet}
        onChoose={({ text }) => snackbar.current?.show(text)}
      />
      <Card style={styles.column}>
        <View style={styles.pages}>
          <Pager
            items={['One', 'Two', 'Three']}
            page={page}
            onPage={setPage}
            keyOf={(item) => item}
            renderPage={(item) => <Text kind="title">{item}</Text>}
          />
        </View>
        <ExerciseFooter submitType={SUBMIT_TYPES.NEXT} onClick={() => setPage((page + 1) % 3)} />
        <ExerciseFooter submitType={SUBMIT_TYPES.SKIP} onClick={nothing} />
      </Card>
      <Snackbar ref={snackbar} />
    </>
  );
}

/**
 * The fixed height of the pager keeps the footers below it in place, whichever page is shown.
 */
const styles = StyleSheet.create({
  column: { flexDirection: 'column', alignItems: 'stretch' },
  pages: { height: 60 },
});
