import { accountTypes } from '../e2e/accounts';
import { expect } from './kit';
import type { Phone } from './phone';

/** The first start asks for the language. */
export async function greet(phone: Phone) {
  await phone.sees('Change Languages');
  await phone.tap('English');
}

/** Signs in on a new phone. */
export async function enter(phone: Phone, type: keyof typeof accountTypes, id: string, password = 'classroom') {
  await greet(phone);
  await phone.tap('Account');
  await phone.tap(accountTypes[type]);
  await phone.sees('Sign In');
  await phone.write(0, id);
  await phone.write(1, password);
  if (!phone.find('Sign In')) await phone.scroll(600);
  await phone.tap('Sign In');
  await expect.poll(() => phone.reads(), { timeout: 20_000 }).not.toContain('Sign In');
}

/** From the classroom tab into a class. */
export async function openClass(phone: Phone, title: string) {
  await phone.tap('All');
  const isInSight = async () => !!phone.find(title) || void (await phone.scroll(200));
  await expect.poll(isInSight, title).toBe(true);
  await phone.tap(title);
  await phone.sees('People');
}
