import { screen } from './screen';

/** The pages for signing in. They are part of the main stack, and of `AuthStack` too. */
export const authScreens = {
  EMAIL_ACCOUNT: screen(() => import('@/screens/accounts/EmailAccountScreen')),
  CHOOSE_LOGIN: screen(() => import('@/screens/accounts/ChooseLoginScreen')),
  PHONE_AUTH: screen(() => import('@/screens/accounts/PhoneAuthScreen')),
  CONFIRM_CODE: screen(() => import('@/screens/accounts/ConfirmCodeScreen')),
};
