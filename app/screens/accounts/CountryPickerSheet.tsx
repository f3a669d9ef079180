/*
 * Shows a sheet with a search field above a list of countries. The typed text is kept here and
 * filters the list at each drawing; a press on a row reports the country and closes the sheet. The
 * parent owns the handle of the sheet and remembers what was chosen.
 */
import { type RefObject, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import type { Country } from '@/foundation/tables/countries';
import { THEME } from '@/foundation/theme';
import { BottomSheet, type SheetHandle } from '@/ui/BottomSheet';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { List } from '@/ui/List';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface Props {
  /**
   * Shared with the parent, which can open the sheet by it, while `pick` closes it.
   */
  modalRef: RefObject<SheetHandle | null>;
  countries: readonly Country[];
  /**
   * A callback in spite of its name: it receives the country that was pressed.
   */
  selectedCountry: (country: Country) => void;
}

export function CountryPickerSheet({ modalRef, countries, selectedCountry }: Props) {
  const [search, setSearch] = useState('');
  // Names are put in lower case as well, so 'CAM' finds 'Cambodia', and so does 'bod', as any part
  // of a name counts. An empty search keeps the whole list.
  const wanted = search.toLowerCase();
  // The country is reported first; if the handle is null, only the closing is left out.
  const pick = (country: Country) => {
    selectedCountry(country);
    modalRef.current?.close();
  };
  return (
    <BottomSheet
      modalRef={modalRef}
      label="Search for a country"
      height={THEME.VIEW_PORT_HEIGHT - 200}
      noMargin
      popUpHeight={0}
      scrolls={false}
      HeaderComponent={
        <View style={styles.header}>
          <View style={styles.handle} />
          <Input kind="search" icon="search" placeholder="Search for a country" value={search} onChange={setSearch} />
        </View>
      }
    >
      <View onTouchMove={Keyboard.dismiss} style={styles.list}>
        <List
          rows={countries.filter(({ name }) => name.toLowerCase().includes(wanted))}
          keyOf={({ abbreviation }) => abbreviation}
          gap={0}
          renderRow={(country) => <CountryRow country={country} onPress={() => pick(country)} />}
        />
      </View>
    </BottomSheet>
  );
}

/**
 * The name takes the free width and is cut to one line, so a long one can't push the calling code
 * and the arrow out of the row. The plus sign is added here: a code of 855 is shown as +855.
 */
const CountryRow = ({ country, onPress }: { country: Country; onPress: () => void }) => (
  <Touchable onPress={onPress} style={styles.row}>
    <Picture source={country.flag} width={30} height={19} style={styles.flag} />
    <Text numberOfLines={1} style={styles.name}>
      {country.name}
    </Text>
    <Text color={THEME.SUB_TEXT}>{`+${country.callingCode}`}</Text>
    <Icon name="chevron-right" size={18} color={THEME.SUB_TEXT} />
  </Touchable>
);

/**
 * The list fills what the header leaves of the sheet's fixed height.
 */
const styles = StyleSheet.create({
  header: { gap: 12, padding: THEME.BODY_HORIZONTAL, paddingTop: 10 },
  handle: { alignSelf: 'center', width: 40, height: 4, borderRadius: 2, backgroundColor: THEME.BORDER_LIGHT_COLOR },
  list: { flex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    borderBottomWidth: 1,
    borderColor: THEME.BORDER_COLOR,
  },
  flag: { borderWidth: 1, borderColor: THEME.BORDER_COLOR },
  name: { flex: 1 },
});
