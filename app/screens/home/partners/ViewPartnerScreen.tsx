/*
 * Shows one record from the route in one of two layouts: a person has a round photo with a centred
 * name and title, a partner has a logo in a card with its name below. The picture is the record's
 * first file in both. `textIn` chooses between `name` and `khName`, so the title and the
 * description are handed to it under those two names and follow the same language.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { ManagementMember } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { fontGeorgiaBold } from '@/ui/fonts';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';

/** A partner of the school, or a member of its management. */
export default function ViewPartnerScreen() {
  const { goBack } = useAppNavigation();
  // The partner list pushes no `isPeople`, so a missing flag means a partner. With it, the header
  // names the management team instead of the record.
  const { data, isPeople = false } = useRoute<RouteProp<Routes, 'VIEW_PARTNER'>>().params;
  // Read as a ManagementMember for both kinds, so that the fields are taken apart once. The two
  // titles are only drawn for people.
  const { files, name, title, khTitle, description, khDescription }: ManagementMember = data;
  const picture = { source: { uri: files?.[0]?.downloadUrl }, size: '680' };
  return (
    <Page bar={<GradientHeaderBar title={isPeople ? strings('managementTeam') : (name ?? '')} onBack={goBack} />}>
      {isPeople ? (
        <ThumbnailImage {...picture} round width={104} height={104} style={styles.photo} />
      ) : (
        <Card style={styles.logo}>
          <ThumbnailImage {...picture} fit="contain" width="100%" height={120} />
        </Card>
      )}
      <Text kind="title" english={fontGeorgiaBold} style={isPeople && styles.centred}>
        {textIn(translator.locale, data)}
      </Text>
      {isPeople && (
        <Text style={[styles.centred, styles.title]}>
          {textIn(translator.locale, { name: title, khName: khTitle })}
        </Text>
      )}
      <RichText html={textIn(translator.locale, { name: description, khName: khDescription })} />
    </Page>
  );
}

const styles = StyleSheet.create({
  photo: { alignSelf: 'center', margin: 18 },
  logo: { marginBottom: 12 },
  centred: { textAlign: 'center' },
  title: { color: THEME.SUB_TEXT },
});
