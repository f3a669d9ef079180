/*
 * Passes the typed code to the store, and asks for a new one with the country and phone that the
 * store still holds from the earlier step.
 */
import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { ConfirmCodeView } from './ConfirmCodeView';

export default observer(function ConfirmCodeScreen() {
  const navigation = useAppNavigation();
  const { auth } = useStores();
  const { country, phone } = auth;
  return (
    <ConfirmCodeView
      phone={phone}
      onConfirm={(code) => void auth.confirmCodeSignInWithPhone(code)}
      onResend={() => void auth.loginWithPhoneNumber(country, phone, navigation)}
      onBack={navigation.goBack}
    />
  );
});
