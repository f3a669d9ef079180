import type { AskSocial, SignOutSocial } from './types';

export const askSocial: AskSocial = async () => null;
export const signOutSocial: SignOutSocial = async () => {};
