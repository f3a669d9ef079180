import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { strings } from '@/foundation/translator';
import { WebPage } from '@/platform/webPage';
import { settings } from '@/settings';
import { Button } from './Button';

export interface Place {
  readonly latitude: number;
  readonly longitude: number;
}

/** Half of the map's height and width in degrees, which covers the last streets on the way to school. */
const HIGH = 0.015 / 2;
const WIDE = 0.0121 / 2;

/** The address of the map, with this place filled in. */
function pageOf({ latitude, longitude }: Place) {
  const values: Readonly<Record<string, number>> = {
    latitude,
    longitude,
    west: longitude - WIDE,
    east: longitude + WIDE,
    south: latitude - HIGH,
    north: latitude + HIGH,
  };
  return settings.map.replace(/{(\w+)}/g, (name: string, key: string) => String(values[key] ?? name));
}

/** A map of a place and its surroundings. Its size comes from `style`. */
export const PlaceMap = ({ place, style }: { place: Place; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.map, style]}>
    <WebPage
      source={{ uri: pageOf(place) }}
      label={strings('map')}
      failure={(retry) => (
        <View style={styles.failure}>
          <Button title={strings('tryAgain')} variant="quiet" icon="refresh-cw" onPress={retry} />
        </View>
      )}
    />
  </View>
);

const styles = StyleSheet.create({
  map: { overflow: 'hidden' },
  failure: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
