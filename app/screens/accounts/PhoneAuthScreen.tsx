import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Country } from '@/foundation/tables/countries';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';
import { PhoneAuthView } from './PhoneAuthView';

const CAMBODIA = 34;

export default observer(function PhoneAuthScreen() {
  const navigation = useAppNavigation();
  const { auth } = useStores();
  const [phoneNumber, setPhoneNumber] = useState('');
  const [countries, setCountries] = useState<readonly Country[]>([]);
  const [country, setCountry] = useState<Country>();

  useEffect(() => {
    import('@/foundation/tables/countries').then(
      ({ COUNTRIES }) => {
        setCountries(COUNTRIES);
        setCountry(COUNTRIES[CAMBODIA]);
      },
      (error) => logFailure('countries', error),
    );
  }, []);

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
