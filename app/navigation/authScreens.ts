import { screen } from './screen';

/** Signing in. These stand in the main stack and once more in a stack of their own. */
export const authScreens = {
  EMAIL_ACCOUNT: screen(() => import('@/screens/accounts/EmailAccountScreen')),
  CHOOSE_LOGIN: screen(() => import('@/screens/accounts/ChooseLoginScreen')),
  PHONE_AUTH: screen(() => import('@/screens/accounts/PhoneAuthScreen')),
  CONFIRM_CODE: screen(() => import('@/screens/accounts/ConfirmCodeScreen')),
};
