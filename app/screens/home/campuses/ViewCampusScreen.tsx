/*
 * Shows one campus, which comes complete with the route, so nothing is fetched here. A contact,
 * the button for the fees and the map appear only if the campus has the data for them. Pressing
 * leads out of the page: to the mail app, a call, the PDF page or the map's website.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { callNumber, phoneNumbersIn } from '@/foundation/formatUtils';
import { placeOfCampus } from '@/foundation/records';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { openLink } from '@/platform/links';
import { ACCENT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Icon } from '@/ui/Icon';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { type Place, PlaceMap } from '@/ui/PlaceMap';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { ContactLine } from './ContactLine';

/** The contacts of a campus, its place on a map and its prices. */
export default function ViewCampusScreen() {
  const navigation = useAppNavigation();
  const { data } = useRoute<RouteProp<Routes, 'VIEW_CAMPUS'>>().params;
  // The title is the name in English and khName in any other language, or empty if that one is
  // missing. The address gets no onPress, so its line is neither a link nor coloured like one.
  const { name, khName, email, phone, address, file } = data;
  // The fees are a file of the campus. The PDF page expects a book, so the address of the file is
  // wrapped as one.
  const fees = file?.downloadUrl;
  const place = placeOfCampus(data);
  return (
    <Page
      bar={<GradientHeaderBar title={(translator.locale === 'en' ? name : khName) ?? ''} onBack={navigation.goBack} />}
    >
      {email && <ContactLine icon="mail" text={email} onPress={() => openLink(`mailto:${email}`)} />}
      {phoneNumbersIn(phone).map((number) => (
        <ContactLine key={number} icon="phone" text={number.replace(' ', '')} onPress={() => callNumber(number)} />
      ))}
      {address && <ContactLine icon="map-pin" text={address} />}
      {fees && (
        <Button
          title={strings('fees')}
          onPress={() => navigation.push('READ_BOOK_PDF', { book: { downloadUrl: fees } })}
        />
      )}
      {place && <OnTheMap {...place} />}
    </Page>
  );
}

/**
 * The heading, the map and a link to the same place. It is a component of its own, so that the
 * window's height is read only when there is a place to show.
 */
function OnTheMap(place: Place) {
  const { height } = useWindowDimensions();
  // The latitude comes first in the query, then the longitude, as in q=11.5,104.9.
  const openMap = () => openLink(`https://maps.google.com/?q=${place.latitude},${place.longitude}`);
  // The map takes a quarter of the window's height, 200 of 800, and follows when the window
  // changes.
  return (
    <>
      <Text kind="heading" style={styles.heading}>
        {strings('map')}
      </Text>
      <PlaceMap place={place} style={[styles.map, { height: height / 4 }]} />
      <Touchable role="link" onPress={openMap} style={styles.link}>
        <Text kind="strong" color={ACCENT}>{`${strings('open')} Google Map`}</Text>
        <Icon name="chevron-right" size={18} color={ACCENT} />
      </Touchable>
    </>
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: 12 },
  // Up to the edges of the window.
  map: { marginHorizontal: -THEME.BODY_HORIZONTAL },
  link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center', gap: 4, minHeight: 44 },
});
