/*
 * Prints text in every listed kind and font face, in Latin and Khmer, so that sizes, line heights
 * and cut-off lines can be compared. The kinds are drawn twice, first with a translated sentence
 * free to wrap and then with Khmer held to one line. The faces follow, each labelled with its own
 * name.
 */
import { View } from 'react-native';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { fontBold, fontExtraBold, fontGeorgia, fontGSans, fontLight, fontNormal, fontSemiBold, Moul } from '@/ui/fonts';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text, type TextKind } from '@/ui/Text';

/**
 * The type rejects a misspelt kind, but a kind newly added to `TextKind` does not appear until it
 * is listed here.
 */
const kinds: readonly TextKind[] = ['title', 'heading', 'strong', 'body', 'label', 'note'];
/**
 * Shorthand properties make each import's name the label printed beside its sample, so no separate
 * list of names is kept.
 */
const faces = { fontLight, fontNormal, fontSemiBold, fontBold, fontExtraBold, fontGSans, fontGeorgia, Moul };
/**
 * Khmer sets signs above and below its letters. A line height that is too small for a kind shows
 * here as clipped marks, which Latin text would hardly reveal.
 */
const stacked = 'ស្ត្រីខ្មែរធ្វើស្រែនៅក្នុងភូមិព្រៃស្ពឺ ព្រឹត្តិការណ៍ប្រវត្តិសាស្ត្រ';

export const Texts = () => (
  <>
    <Card>
      <View style={sharedStyles.flx1}>
        {kinds.map((kind) => (
          <Text key={kind} kind={kind}>
            {`${kind}: ${strings('thankYoForRegisteringPleaseReviewYourInformation')}`}
          </Text>
        ))}
      </View>
    </Card>
    <Card>
      <View style={sharedStyles.flx1}>
        {kinds.map((kind) => (
          <Text key={kind} kind={kind} numberOfLines={1}>
            {stacked}
          </Text>
        ))}
        <Text numberOfLines={2}>{`${stacked}។ ${stacked}។ ${stacked}។`}</Text>
        <Text kind="title">{SCHOOL.khName}</Text>
        <Text>Review before the test · រំលឹកមេរៀនមុនប្រឡង</Text>
      </View>
    </Card>
    <Card>
      <View style={sharedStyles.flx1}>
        {Object.entries(faces).map(([name, face]) => (
          <Text key={name} style={face}>{`${name} 0123456789 សាលារៀន /ˈtiːtʃə/`}</Text>
        ))}
        <Text style={sharedStyles.labelTabActive}>{strings('home')}</Text>
        <Text style={sharedStyles.labelTab}>{strings('more')}</Text>
      </View>
    </Card>
  </>
);
