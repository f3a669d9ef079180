/*
 * Collects a phone number and a country, then passes the calling code and number to the auth
 * store, which also gets the navigation. The country table comes through a dynamic import, so the
 * page has to render with an empty list until it is there.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { Country } from '@/foundation/tables/countries';
import { useStores } from '@/stores';
import { lateCode } from '@/ui/lateCode';
import { useAppNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';
import { PhoneAuthView } from './PhoneAuthView';

const { useCode } = lateCode(() => import('@/foundation/tables/countries'));
/**
 * An index into COUNTRIES, so it holds only while that list keeps its order.
 */
const CAMBODIA = 34;

export default observer(function PhoneAuthScreen() {
  const navigation = useAppNavigation();
  const { auth } = useStores();
  const [phoneNumber, setPhoneNumber] = useState('');
  const countries = useCode().code?.COUNTRIES ?? [];
  const [chosen, setCountry] = useState<Country>();
  // Undefined while the table is not loaded and nothing was chosen; goOn then falls back to '855'.
  const country = chosen ?? countries[CAMBODIA];

  async function goOn() {
    if (phoneNumber.length < 8) return refuse('Invalid phone number');
    await auth.loginWithPhoneNumber(country?.callingCode ?? '855', phoneNumber, navigation);
  }
  return (
    <PhoneAuthView
      phoneNumber={phoneNumber}
      country={country}
      countries={countries}
      onPhoneNumber={setPhoneNumber}
      onCountry={setCountry}
      onContinue={() => void goOn()}
      onBack={navigation.goBack}
    />
  );
});
