/*
 * Draws the ways to sign in as three rows of the same shape, below a title that depends on the
 * kind of account. The rows differ only in what is passed to `Way`: a logo, colours and perhaps an
 * action. A picture takes the height that is left.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { PictureFile } from '@/foundation/images';
import type { Routes } from '@/foundation/routes';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { BrightPage } from './BrightPage';

/**
 * Taken from the route, whose params may be undefined, so the two can't drift apart. These names
 * are in lower case, unlike 'STUDENT' or 'PARENT' in the `LoginType` that the account pages use.
 */
type LoginType = NonNullable<Routes['CHOOSE_LOGIN']>['loginType'];

/**
 * Holds keys of texts, not the texts: they are translated while drawing. `as const` keeps the
 * exact keys for `strings`.
 */
const titles = { student: 'loginAsStudent', instructor: 'loginAsTeacher', parent: 'loginAsParent' } as const;

interface Props {
  loginType?: LoginType;
  onPhone: () => void;
  onBack: () => void;
}

/** Only the phone number works. The other ways wait until the school has registered with those companies. */
export function ChooseLoginView({ loginType, onPhone, onBack }: Props) {
  // 'parent' gives 'loginAsParent'. Without a type there is no title, and the line below it takes
  // over the role of the heading, so that the page still has one.
  const title = loginType && titles[loginType];
  return (
    <BrightPage onBack={onBack}>
      <View style={styles.texts}>
        {title && <Text kind="title">{strings(title)}</Text>}
        <Text role={title ? undefined : 'heading'} color={THEME.SUB_TEXT}>
          {strings('pleaseSelectYourLogin')}
        </Text>
      </View>
      <Way
        logo={THEME.FACEBOOK}
        title={strings('connectFacebook')}
        color={THEME.WHITE}
        style={{ backgroundColor: '#2851A3' }}
      />
      <Way logo={THEME.GOOGLE} title={strings('connectGoogle')} style={{ backgroundColor: THEME.WHITE }} />
      <Way title={strings('connectPhoneNumber')} onPress={onPhone} style={styles.outlined} />
      <View style={styles.rest}>
        <Picture source={THEME.READING} width="80%" height="100%" />
      </View>
    </BrightPage>
  );
}

/**
 * Only the title and the style are required. Without a logo its box stays empty, but keeps its
 * place.
 */
interface WayProps {
  logo?: PictureFile;
  title: string;
  color?: string;
  style: ViewStyle;
  onPress?: () => void;
}

/**
 * The empty box at the end is as wide as the one for the logo, 18, which keeps the title in the
 * middle of the row. The passed style comes after `way`, so `outlined` can switch the shadow off.
 */
const Way = ({ logo, title, color, style, onPress }: WayProps) => (
  <Touchable onPress={onPress} style={[styles.way, style]}>
    <View style={styles.logo}>{logo && <Picture source={logo} size={18} />}</View>
    <Text kind="strong" color={color} style={styles.title}>
      {title}
    </Text>
    <View style={styles.logo} />
  </Touchable>
);

const styles = StyleSheet.create({
  texts: { gap: 4, paddingTop: 4, paddingBottom: 24 },
  way: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 54,
    marginBottom: 14,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: THEME.CARD_RADIUS,
    boxShadow: SURFACES.card.boxShadow,
  },
  outlined: { borderWidth: 2, borderColor: THEME.TEXT, boxShadow: 'none' },
  logo: { width: 18, height: 18 },
  title: { flex: 1, textAlign: 'center' },
  rest: { flex: 1, minHeight: 180, alignItems: 'center', paddingTop: 16 },
});
