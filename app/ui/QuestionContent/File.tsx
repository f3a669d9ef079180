/*
 * Draws one file of a question: an image as a small photo, anything else as an underlined link
 * with its name. Pressing the photo only calls `onImage`, while pressing the link starts the
 * download in `useQuestionFile`, whose `opening` covers the link with a loading sign until the
 * download has ended.
 */
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { AttachedFile } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Covered } from '../Covered';
import { LoadingOverlay } from '../LoadingOverlay';
import { Picture } from '../Picture';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { type PdfRoute, useQuestionFile } from './useQuestionFile';

interface Props {
  file: AttachedFile;
  onImage?: () => void;
  /**
   * Used only by links. Without it a PDF is still downloaded, but no page opens.
   */
  route?: PdfRoute;
  textStyle?: StyleProp<TextStyle>;
}

export const File = ({ file, onImage, route, textStyle }: Props) =>
  file.type === 'image' ? (
    <Touchable aria-label={file.name ?? strings('photo')} onPress={onImage} style={styles.photo}>
      <Picture source={file.downloadUrl} fit="contain" style={StyleSheet.absoluteFill} />
    </Touchable>
  ) : (
    <FileLink file={file} route={route} textStyle={textStyle} />
  );

/**
 * A component of its own, since hooks can't be called conditionally: an image needs no download
 * state.
 */
function FileLink({ file, route, textStyle }: Props) {
  const { opening, open } = useQuestionFile(file, route);
  return (
    <Covered by={opening && <LoadingOverlay size="small" />} style={styles.file}>
      <Touchable role="link" onPress={open} style={styles.link}>
        <Text numberOfLines={1} color={THEME.LINK} style={[styles.name, textStyle]}>
          {file.name}
        </Text>
      </Touchable>
    </Covered>
  );
}

const styles = StyleSheet.create({
  photo: { width: 70, height: 50, borderRadius: THEME.RADIUS, overflow: 'hidden' },
  file: { alignSelf: 'flex-start', maxWidth: '100%', borderRadius: THEME.RADIUS, overflow: 'hidden' },
  link: { minHeight: 44, justifyContent: 'center' },
  name: { textDecorationLine: 'underline' },
});
