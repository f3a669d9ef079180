import { useState } from 'react';
import { type LayoutChangeEvent, StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { captionHtml } from './captionHtml';

/** A blank line between paragraphs adds no space. */
const withBreaks = (text: string) => captionHtml(text).replace(/\r?\n/g, '<br/>').replaceAll('<br/><br/>', '<br/>');

/** Higher than one line in either language, but lower than two. */
const ONE_LINE = 34;

/** The text of a post in a list. It only shows the beginning of each paragraph. */
export function PostCaption({ text, onMore }: { text: string; onMore: () => unknown }) {
  const [isLong, setIsLong] = useState(false);
  const paragraphs = /<p[\s>]/i.test(text) && {
    numberOfLines: 2,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => nativeEvent.layout.height > ONE_LINE && setIsLong(true),
  };
  return (
    <>
      <RichText html={withBreaks(text)} breaks gap={4} {...paragraphs} />
      {isLong && (
        <Touchable hitSlop={12} onPress={onMore} style={styles.more}>
          <Text color={THEME.LINK} style={styles.underlined}>
            See More
          </Text>
        </Touchable>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  more: { alignSelf: 'flex-start' },
  underlined: { textDecorationLine: 'underline' },
});
