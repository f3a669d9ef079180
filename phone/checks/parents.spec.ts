/*
 * Follows a parent who scans an unknown code, and an applicant whose chosen birthday has to appear
 * in the form.
 */
import { test } from '../kit';
import { enter } from '../people';

test('a parent scans a code', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'PARENT', '012000103');
  await phone.tap('Scan QR');
  await phone.sees('Ask for QR');
  await phone.scan('nobody');
  await phone.sees('No student account');
});

test('an applicant picks a birthday', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'PARENT', '012000103');
  await phone.open('TESTING');
  await phone.tap('Register Placement Test');
  // Set before the tap that asks for it. Month 4 is May, as months count from 0.
  phone.choices.date = Date.UTC(2012, 4, 6);
  await phone.tap('Date of Birth');
  await phone.sees('06/05/2012');
});
