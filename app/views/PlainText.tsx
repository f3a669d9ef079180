import { storedText } from '@/foundation/html/storedText';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { linkTo } from '@/ui/linkTo';
import { Text, type TextProps } from '@/ui/Text';

interface Props extends Omit<TextProps, 'children' | 'onPress'> {
  html?: Maybe<string>;
}

/** Shows a stored text without its formatting. If it is nothing but a link, it can be opened. */
export function PlainText({ html, ...rest }: Props) {
  const text = storedText(html);
  if (!text) return null;
  // Khmer has whole sentences without a space, so a colon alone does not make a link.
  const link = /^[a-z][a-z\d+.-]*:\S+$/i.test(text);
  return (
    <Text selectable {...(link && { color: THEME.LINK, ...linkTo(text) })} {...rest}>
      {text}
    </Text>
  );
}
