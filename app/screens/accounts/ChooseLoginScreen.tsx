/*
 * Connects the choice of a way to sign in with the navigation: the phone leads to 'PHONE_AUTH'.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { Routes } from '@/foundation/routes';
import { useAppNavigation } from '@/ui/navigation';
import { ChooseLoginView } from './ChooseLoginView';

export default function ChooseLoginScreen() {
  const navigation = useAppNavigation();
  // The route can be opened without params; `loginType` is then undefined and the view shows no
  // title.
  const { params } = useRoute<RouteProp<Routes, 'CHOOSE_LOGIN'>>();
  return (
    <ChooseLoginView
      loginType={params?.loginType}
      onPhone={() => navigation.navigate('PHONE_AUTH')}
      onBack={navigation.goBack}
    />
  );
}
