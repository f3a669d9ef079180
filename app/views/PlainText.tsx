import { storedText } from '@/foundation/html/storedText';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { linkTo } from '@/ui/linkTo';
import { Text, type TextProps } from '@/ui/Text';

interface Props extends Omit<TextProps, 'children' | 'onPress'> {
  html?: Maybe<string>;
}

/** What somebody wrote, without its formatting. Some write nothing but a link, which opens. */
export function PlainText({ html, ...rest }: Props) {
  const text = storedText(html);
  if (!text) return null;
  // Khmer writes whole sentences without a blank: a colon alone makes no link.
  const link = /^[a-z][a-z\d+.-]*:\S+$/i.test(text);
  return (
    <Text selectable {...(link && { color: THEME.LINK, ...linkTo(text) })} {...rest}>
      {text}
    </Text>
  );
}
