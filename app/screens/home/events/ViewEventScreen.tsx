import { type RouteProp, useRoute } from '@react-navigation/native';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { toHour, toMidDate } from '@/foundation/formatUtils';
import type { SchoolEvent } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { ParallaxHeaderScrollView } from '@/ui/parallax/ParallaxHeaderScrollView';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { PlainText } from '@/views/PlainText';
import { EventLine } from './EventLine';
import { picturesOf } from '../picturesOf';

export default function ViewEventScreen() {
  const navigation = useAppNavigation();
  const { height } = useWindowDimensions();
  const event: SchoolEvent = useRoute<RouteProp<Routes, 'VIEW_EVENT'>>().params.data;
  const pictures = picturesOf(event);
  const title = event.name ?? '';
  const [picture] = pictures;
  if (!picture) {
    return (
      <Page bar={<TitleHeaderBar title={title} goBack={navigation.goBack} />}>
        <Event event={event} />
      </Page>
    );
  }
  return (
    <ParallaxHeaderScrollView
      backgroundSource={picture.downloadUrl}
      windowHeight={height / 15 + 450}
      navBarColor="rgba(255,255,255,0.97)"
      navBarTitle={title}
      navBarTitleColor={THEME.TEXT}
      headerStyle={styles.bar}
      navBarView={{
        Left: (
          <IconButton icon="chevron-left" label={strings('back')} onPress={navigation.goBack} style={styles.back} />
        ),
      }}
      headerView={
        <Touchable
          aria-label={strings('viewPicture')}
          onPress={() => navigation.push('VIEW_BIG_IMAGE', { data: pictures, index: 0 })}
          style={styles.picture}
        />
      }
    >
      <View style={styles.event}>
        <Event event={event} />
      </View>
    </ParallaxHeaderScrollView>
  );
}

const Event = ({ event }: { event: SchoolEvent }) => {
  const { name, from_date, to_date, startHours, location, description } = event;
  return (
    <>
      <EventLine icon="calendar">{`${toMidDate(from_date)} - ${toMidDate(to_date)}`}</EventLine>
      {/* The last day also says when the event ends. */}
      <EventLine icon="clock">{`${toHour(startHours)} - ${toHour(to_date)}`}</EventLine>
      <EventLine icon="map-pin">{location}</EventLine>
      <Text kind="title">{name}</Text>
      <Text kind="heading">About</Text>
      <PlainText html={description} />
    </>
  );
};

const styles = StyleSheet.create({
  bar: { paddingTop: 6 },
  back: { backgroundColor: THEME.WHITE, boxShadow: SURFACES.floating.boxShadow },
  picture: { flex: 1 },
  event: { gap: 12, padding: THEME.BODY_HORIZONTAL, paddingTop: 24, paddingBottom: 40 },
});
