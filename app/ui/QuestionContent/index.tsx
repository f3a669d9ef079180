import { StyleSheet } from 'react-native';
import type { ContentSegment } from '@/foundation/questionContent';
import type { AttachedFile, Maybe } from '@/foundation/records';
import { Text } from '../Text';
import { File } from './File';
import { Segments, type SegmentsProps } from './Segments';
import type { PdfRoute } from './useQuestionFile';

export { type PdfRoute, useQuestionFile } from './useQuestionFile';

interface Props extends Omit<SegmentsProps, 'textOptions'> {
  /** Shows only `text`, as it is. */
  isText?: boolean;
  text?: Maybe<string>;
  /** Shows this file in place of a text. */
  file?: Maybe<AttachedFile>;
  onImage?: () => void;
  /** The page that opens PDF files. */
  route?: PdfRoute;
  textOptions?: Maybe<readonly ContentSegment[]>;
}

/** Shows a question or an answer, with formulas and blanks, or one of its files. */
export function QuestionContent({ isText, text, file, onImage, route, textOptions, ...rest }: Props) {
  if (isText) return <Text style={[styles.text, rest.textStyle]}>{text}</Text>;
  if (file) return <File file={file} onImage={onImage} route={route} textStyle={rest.textStyle} />;
  return Array.isArray(textOptions) ? <Segments textOptions={textOptions} {...rest} /> : null;
}

const styles = StyleSheet.create({ text: { margin: 6 } });
