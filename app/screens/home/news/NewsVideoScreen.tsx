/*
 * Shows one film with its texts, both taken from the `data` of the route. The player sits in the
 * page's bar under the back header, and NewsText fills the body with the same record. Nothing is
 * read here, so whoever navigates must pass the whole record.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { VideoThumbnailPlayer } from '@/ui/VideoThumbnailPlayer';
import { NewsText } from './NewsText';

/** A film of the school, which starts at once. */
export default function NewsVideoScreen() {
  const { goBack } = useAppNavigation();
  const { data } = useRoute<RouteProp<Routes, 'NEWS_VIDEO'>>().params;
  return (
    <Page
      bar={
        <>
          <GradientHeaderBar title={strings('back')} onBack={goBack} />
          <View style={styles.band}>
            {data.youtubeId && <VideoThumbnailPlayer videoId={data.youtubeId} play style={styles.film} />}
          </View>
        </>
      }
    >
      <NewsText item={data} />
    </Page>
  );
}

/**
 * The film's height follows from its width: at the full 720 it is about 382 (720 × 69 / 130).
 * Under a width of about 377 the ratio alone would give less than 200, which `minHeight` holds
 * off.
 */
const styles = StyleSheet.create({
  band: { alignItems: 'center', backgroundColor: THEME.TEXT },
  film: { maxWidth: 720, minHeight: 200, aspectRatio: 130 / 69 },
});
