import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { NewsRow, VideoNewsRow } from '../cards/NewsRow';
import { SchoolListPage } from '../SchoolListPage';

/** All articles and films of the school, or only one of the two. */
export default observer(function ListNewsScreen() {
  const { home } = useStores();
  const navigation = useAppNavigation();
  const { type } = useRoute<RouteProp<Routes, 'LIST_NEWS'>>().params;
  const reading = useLoad('news', () =>
    Promise.all([type !== 'news' && home.fetchAllNewsVideo(), (!type || type === 'news') && home.fetchAllNews()]),
  );
  useEffect(() => home.removeNews, [home]);

  const news = home.allNews.map((item) => ({ item, isFilm: false }));
  const rows = [...news, ...home.allNewsVideo.map((item) => ({ item, isFilm: true }))];
  return (
    <SchoolListPage
      title={strings('news')}
      reading={reading}
      rows={rows}
      keyOf={({ item, isFilm }) => `${isFilm ? 'film' : 'news'} ${item.key}`}
      renderRow={({ item, isFilm }, index) => (
        <>
          {isFilm && index === news.length && (
            <Text kind="heading" style={[styles.heading, index > 0 && styles.next]}>
              {strings('videosNews')}
            </Text>
          )}
          <View
            style={[
              styles.row,
              (index === 0 || index === news.length) && styles.first,
              (index === news.length - 1 || index === rows.length - 1) && styles.last,
            ]}
          >
            {isFilm ? (
              <VideoNewsRow item={item} onPress={() => navigation.push('NEWS_VIDEO', { data: item })} />
            ) : (
              <NewsRow item={item} onPress={() => navigation.push('VIEW_ANNOUNCEMENT', { data: item })} />
            )}
          </View>
        </>
      )}
      // Without news the page stays blank.
      empty={<View />}
      gap={0}
    />
  );
});

const RADIUS = 16;

const styles = StyleSheet.create({
  heading: { marginBottom: 12 },
  next: { marginTop: 28 },
  // All rows of a kind look like one white sheet.
  row: { paddingHorizontal: 16, backgroundColor: THEME.WHITE },
  first: { borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS },
  last: { borderBottomLeftRadius: RADIUS, borderBottomRightRadius: RADIUS },
});
