/*
 * Draws the phone sign-in page: a country button beside a number field, with the continue arrow in
 * the footer. It keeps no form values itself; typing and picking go out through callbacks and
 * return as props. The one thing it holds is a ref to the country sheet, which the country button
 * opens and which reports the picked country straight to onCountry.
 */
import { useRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import type { Country } from '@/foundation/tables/countries';
import { THEME } from '@/foundation/theme';
import type { SheetHandle } from '@/ui/BottomSheet';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { ArrowButton } from './ArrowButton';
import { CountryPickerSheet } from './CountryPickerSheet';

interface Props {
  phoneNumber: string;
  /**
   * Without a country the button has no spoken label and no flag, and its text is a bare "+". With
   * calling code 855 it reads "+855".
   */
  country?: Country;
  countries: readonly Country[];
  onPhoneNumber: (phone: string) => void;
  onCountry: (country: Country) => void;
  onContinue: () => void;
  onBack: () => void;
}

export function PhoneAuthView({ phoneNumber, country, countries, onPhoneNumber, onCountry, ...act }: Props) {
  const sheet = useRef<SheetHandle>(null);
  // The keyboard goes away first, so that it does not share the screen with the sheet. Before the
  // sheet is mounted the ref is null and the press opens nothing.
  const openCountries = () => {
    Keyboard.dismiss();
    sheet.current?.open();
  };
  return (
    <Page
      bar={<GradientHeaderBar title="Enter your mobile number" onBack={act.onBack} />}
      footer={
        <View style={styles.row}>
          <Text kind="note" style={styles.grow}>
            By continuing you may receive an SMS for verification. Message and data rates may apply.
          </Text>
          <ArrowButton size={54} onPress={act.onContinue} />
        </View>
      }
    >
      <View style={styles.row}>
        <Touchable
          aria-label={country && `${country.name} +${country.callingCode}`}
          onPress={openCountries}
          style={({ hovered }) => [styles.country, hovered && styles.hovered]}
        >
          <Picture source={country?.flag} width={24} height={20} fit="contain" />
          <Icon name="chevron-down" size={16} color={THEME.SUB_TEXT} />
          <Text>{`+${country?.callingCode ?? ''}`}</Text>
        </Touchable>
        <Input
          kind="number"
          name="Enter your mobile number"
          placeholder="012 28 55 99"
          value={phoneNumber}
          onChange={onPhoneNumber}
          style={styles.grow}
        />
      </View>
      <CountryPickerSheet modalRef={sheet} countries={countries} selectedCountry={onCountry} />
    </Page>
  );
}

/**
 * The hovered style has to come after the country style in the button's list, because the later
 * borderColor wins.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
  country: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 50,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: THEME.BORDER_LIGHT_COLOR,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
  },
  hovered: { borderColor: THEME.SUB_TEXT },
});
