import { accountTypes } from '../e2e/accounts';
import { expect } from './kit';
import type { Phone } from './Phone';

/** The first start asks for the language. */
export async function greet(phone: Phone) {
  await phone.tap('English');
  await expect.poll(() => phone.reads()).not.toContain('Change Languages');
}

/** Signs in on a new phone. */
export async function enter(phone: Phone, type: keyof typeof accountTypes, id: string, password = 'classroom') {
  await greet(phone);
  await phone.tap('Account');
  await phone.tap(accountTypes[type]);
  await phone.write(/ID|Phone/, id);
  await phone.write('Password', password);
  await phone.tap('Sign In');
  await phone.sees(/^(Today|Scan QR|Start Placement Test)$/);
}

/** From the classroom tab into a class. */
export async function openClass(phone: Phone, title: string) {
  await phone.tap('All');
  await phone.tap(title);
  await phone.sees('People');
}

/** Begins a homework or an exam that belongs to a classwork. */
export async function beginWork(phone: Phone, subject: string, classwork: RegExp, work: string) {
  await openClass(phone, subject);
  await phone.tap('Classwork');
  await phone.tap(classwork);
  await phone.tap(work);
  await phone.tap('Start');
}

/** Begins the homework for which students write about their schoolyard. */
export async function beginEssay(phone: Phone) {
  await beginWork(phone, 'អក្សរសាស្ត្រខ្មែរ', /A morning in/, 'កិច្ចការផ្ទះ');
  await phone.sees('Answer ...');
}

export async function handIn(phone: Phone) {
  await phone.tap('Submit');
  await phone.tap('OK');
}

/** Leaves the app, which the system then ends, and starts it again. */
export async function restart(phone: Phone) {
  phone.leave();
  await phone.end();
  await phone.start();
}
