import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { validateFilePath } from '@/services/fileCache';
import type { AttachedFile } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { LoadingOverlay } from '../LoadingOverlay';
import { Picture } from '../Picture';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { useIsMounted } from '../useIsMounted';

/** Where the pages stand that show PDF files. */
export interface PdfRoute {
  navigation: { navigate(name: string, params: { data: { downloadUrl: string } }): void };
  pdfRouteName: string;
}

interface Props {
  file: AttachedFile;
  onImage?: () => void;
  route?: PdfRoute;
  textStyle?: StyleProp<TextStyle>;
}

export const File = ({ file, onImage, route, textStyle }: Props) =>
  file.type === 'image' ? (
    <Touchable aria-label={file.name ?? strings('photo')} onPress={onImage} style={styles.photo}>
      <Picture source={file.downloadUrl} style={StyleSheet.absoluteFill} />
    </Touchable>
  ) : (
    <FileLink file={file} route={route} textStyle={textStyle} />
  );

function FileLink({ file, route, textStyle }: Props) {
  const [opening, setOpening] = useState(false);
  const isOpen = useIsMounted();
  async function open() {
    setOpening(true);
    const path = await validateFilePath(file.downloadUrl, file.key + file.filename);
    // Whoever went on to another question wants no file of this one.
    if (!isOpen.current) return;
    setOpening(false);
    if (!path) alert(strings('wentWrong'));
    else if (file.fileType === 'application/pdf') {
      route?.navigation.navigate(route.pdfRouteName, { data: { downloadUrl: path } });
    }
  }
  return (
    <View style={styles.file}>
      <Touchable role="link" onPress={open} style={styles.link}>
        <Text numberOfLines={1} color={THEME.LINK} style={[styles.name, textStyle]}>
          {file.name}
        </Text>
      </Touchable>
      {opening && <LoadingOverlay size="small" />}
    </View>
  );
}

const styles = StyleSheet.create({
  photo: { width: 70, height: 50, borderRadius: THEME.RADIUS, overflow: 'hidden' },
  file: { alignSelf: 'flex-start', maxWidth: '100%', borderRadius: THEME.RADIUS, overflow: 'hidden' },
  link: { minHeight: 44, justifyContent: 'center' },
  name: { textDecorationLine: 'underline' },
});
