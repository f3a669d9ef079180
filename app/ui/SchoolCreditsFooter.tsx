import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { ORVA_SCHOOL, SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { type Language, strings, translator } from '@/foundation/translator';
import { appVersion } from '@/platform/device';
import { openLink } from '@/platform/links';
import { settings } from '@/settings';
import { ACCENT } from './accent';
import { FontGSansBold, fontGeorgiaBold } from './fonts';
import { Icon } from './Icon';
import { Picture } from './Picture';
import { Text } from './Text';
import { Touchable } from './Touchable';

interface Props {
  language?: Language;
  /** Leaves out the organisations that have accredited the school. */
  hideKnownBy?: boolean;
  /** Adds a link to the school's contacts. */
  onContact?: () => unknown;
  showPoweredBy?: boolean;
  /** A colour for texts and pictures on a coloured background. */
  color?: string;
}

/** The end of the first pages, with the school's partners and the maker of the app. */
export const SchoolCreditsFooter = ({ language, hideKnownBy, onContact, showPoweredBy, color }: Props) => (
  <View style={styles.footer}>
    {!hideKnownBy && <Accreditation language={language} color={color} />}
    {onContact && (
      <Touchable onPress={onContact} style={styles.contact}>
        <Text language={language} color={color ?? ACCENT} style={styles.contactText}>
          {strings('contactMoreInfo')}
        </Text>
        <Icon name="chevron-right" size={12} color={color ?? ACCENT} />
      </Touchable>
    )}
    <Text kind="note" language={language} color={color} style={styles.line}>
      {strings(SCHOOL.copy_right)}
    </Text>
    <Text kind="note" language={language} color={color} style={styles.line}>{`Version ${appVersion.version}`}</Text>
    {showPoweredBy === true && (
      <View style={styles.maker}>
        <Text kind="note" language={language} color={color} style={styles.line}>
          {strings('poweredBy')}
        </Text>
        <Touchable
          role="link"
          disabled={!settings.makerWebsite}
          onPress={() => openLink(settings.makerWebsite)}
          style={styles.link}
        >
          <Text kind="note" language="en" english={FontGSansBold} color={color ?? THEME.LINK} style={styles.line}>
            {' Trevolk Co., Ltd.'}
          </Text>
        </Touchable>
      </View>
    )}
  </View>
);

const Accreditation = ({ language = translator.locale, color }: Pick<Props, 'color' | 'language'>) => (
  <>
    <Text
      kind="heading"
      language={language}
      color={color}
      english={fontGeorgiaBold}
      style={language === 'en' && styles.english}
    >
      {strings('accreditedBy')}
    </Text>
    <View style={styles.logos}>
      <Picture source={IMAGES.MOEYS} size={50} label="MoEYS" />
      <Picture source={IMAGES.CAMBRIDGE} size={40} label="Cambridge" style={styles.second} />
      {SCHOOL.key === ORVA_SCHOOL.key && (
        <Picture source={IMAGES.WASC} width={80} height={40} label="WASC" style={styles.third} />
      )}
    </View>
  </>
);

const styles = StyleSheet.create({
  footer: { alignItems: 'center', paddingHorizontal: THEME.BODY_HORIZONTAL_24 },
  english: { fontSize: THEME.FONT_H5 },
  logos: { flexDirection: 'row', alignItems: 'center', paddingVertical: 12 },
  second: { marginLeft: 6 },
  third: { marginLeft: 12 },
  contact: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44 },
  contactText: { fontSize: THEME.FONT_P },
  line: { paddingVertical: 2, fontSize: THEME.FONT_S, textAlign: 'center' },
  maker: { flexDirection: 'row', alignItems: 'center' },
  link: { minHeight: 44, justifyContent: 'center' },
});
