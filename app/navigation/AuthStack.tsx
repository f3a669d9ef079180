import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { Routes } from '@/foundation/routes';
import { signInAs } from '@/screens/accounts/accountTypes';
import { returnToOpenPage } from './history';
import { authScreens } from './authScreens';

const Stack = createNativeStackNavigator<Pick<Routes, keyof typeof authScreens>>();

/**
 * The pages for signing in, in a stack of their own. It starts as for a student, since the kind of account was not
 * chosen.
 */
export default function AuthStack() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }} UNSTABLE_router={returnToOpenPage}>
      <Stack.Screen name="EMAIL_ACCOUNT" component={authScreens.EMAIL_ACCOUNT} initialParams={signInAs('STUDENT')} />
      <Stack.Screen name="CHOOSE_LOGIN" component={authScreens.CHOOSE_LOGIN} />
      <Stack.Screen name="PHONE_AUTH" component={authScreens.PHONE_AUTH} />
      <Stack.Screen name="CONFIRM_CODE" component={authScreens.CONFIRM_CODE} />
    </Stack.Navigator>
  );
}
