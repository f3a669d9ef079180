import { type RouteProp, useRoute } from '@react-navigation/native';
import { StyleSheet, useWindowDimensions } from 'react-native';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { Scroller } from '@/ui/Scroller';
import { Touchable } from '@/ui/Touchable';
import { picturesOf } from '../picturesOf';
import { NewsText } from './NewsText';

/** An article, below its pictures. */
export default function NewsScreen() {
  const navigation = useAppNavigation();
  const { height } = useWindowDimensions();
  const { data } = useRoute<RouteProp<Routes, 'NEWS'>>().params;
  const pictures = picturesOf(data);
  return (
    <Page bar={<TitleHeaderBar title={strings('back')} goBack={navigation.goBack} />}>
      {pictures.length > 0 && (
        <Scroller covered={0} nestedScrollEnabled style={[styles.pictures, { maxHeight: Math.max(200, height / 3.5) }]}>
          {pictures.map(({ downloadUrl }, index) => (
            <Touchable
              key={index}
              aria-label={strings('viewPicture')}
              onPress={() => navigation.push('VIEW_BIG_IMAGE', { data: pictures, index })}
            >
              <Picture source={downloadUrl} width="100%" style={styles.picture} />
            </Touchable>
          ))}
        </Scroller>
      )}
      <NewsText item={data} />
    </Page>
  );
}

const styles = StyleSheet.create({
  // Up to the edges of the window and the bar above.
  pictures: { flexGrow: 0, marginTop: -24, marginHorizontal: -THEME.BODY_HORIZONTAL },
  picture: { aspectRatio: 130 / 69, minHeight: 200 },
});
