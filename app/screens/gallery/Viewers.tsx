/*
 * Tries out the viewers: thumbnails, the full-screen picture screen, sharing, and documents shown
 * both in the page and in a sheet. The `document` state names the chosen document, and the sheet
 * and the inline viewer read their address from it, so the PDF and Word buttons change both at
 * once. The sheet itself opens through a ref handle.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { storedPicture } from '@/foundation/storedPicture';
import type { SheetHandle } from '@/ui/BottomSheet';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { DocumentViewer } from '@/ui/DocumentViewer';
import { ModalWebView } from '@/ui/ModalWebView';
import { useAppNavigation } from '@/ui/navigation';
import { shareToFiles, shareToMessage } from '@/services/share';
import { sharedStyles } from '@/ui/sharedStyles';
import { ThumbnailImage } from '@/ui/ThumbnailImage';

const photos = ['library', 'schoolyard', 'classroom'].map((name) => storedPicture(`samples/photo-${name}.jpg`));
/**
 * The property names do three jobs: type of the state, title of the button and lookup key for the
 * address. A new document also has to be added to the list of button names below.
 */
const documents = {
  PDF: storedPicture('samples/lesson-pythagoras.pdf'),
  Word: storedPicture('samples/homework-way-to-school.docx'),
};

export function Viewers() {
  const { navigate } = useAppNavigation();
  // Within this component the name hides the browser's global `document`.
  const [document, setDocument] = useState<keyof typeof documents>('PDF');
  const sheet = useRef<SheetHandle>(null);
  // Three pictures followed by one PDF, so the viewer gets a list of mixed types. With `index: 1`
  // the entry meant is data[1], the schoolyard. The single-picture button passes `slice(0, 1)`,
  // which is still a list, as the screen is given an array in both cases.
  const data = [
    ...photos.map((downloadUrl) => ({ type: 'image', downloadUrl })),
    { type: 'file', downloadUrl: documents.PDF },
  ];
  // `as const` on the two names lets `setDocument` accept them; `Object.keys(documents)` would
  // give plain strings, which its type refuses. The chosen name gets the stronger 'second' variant
  // and the other one 'quiet'.
  return (
    <>
      <Card style={styles.wraps}>
        {photos.map((uri) => (
          <ThumbnailImage key={uri} source={{ uri }} size={200} width={92} height={64} style={styles.photo} />
        ))}
        <ThumbnailImage source={{ uri: storedPicture('no-such.jpg') }} size={200} width={92} height={64} />
      </Card>
      <Button title="View pictures" onPress={() => navigate('VIEW_BIG_IMAGE', { data, index: 1 })} />
      <Button
        title="View one picture"
        variant="second"
        onPress={() => navigate('VIEW_BIG_IMAGE', { data: data.slice(0, 1) })}
      />
      <Button
        title="Share a text"
        variant="second"
        onPress={() => shareToMessage('School', 'https://school.example')}
      />
      <Button title="Share a file" variant="second" onPress={() => shareToFiles(documents.PDF, 'Lesson.pdf')} />
      <View style={sharedStyles.rowsWrap}>
        {(['PDF', 'Word'] as const).map((name) => (
          <Button
            key={name}
            title={name}
            variant={name === document ? 'second' : 'quiet'}
            onPress={() => setDocument(name)}
          />
        ))}
      </View>
      <Button title="The document in a sheet" variant="second" onPress={() => sheet.current?.open()} />
      <ModalWebView ref={sheet} downloadUrl={documents[document]} />
      <View style={styles.document}>
        <DocumentViewer source={documents[document]} />
      </View>
    </>
  );
}

/**
 * The inline viewer gets a fixed height of 420 through its wrapper and does not depend on the
 * length of the document.
 */
const styles = StyleSheet.create({
  wraps: { flexWrap: 'wrap' },
  photo: { borderRadius: 8 },
  document: { height: 420 },
});
