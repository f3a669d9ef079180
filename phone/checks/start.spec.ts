/*
 * Starts the app on both systems and once as the app of a real school, then reads in `phone.done`
 * what it asked of the system.
 */
import { expect, test } from '../kit';
import { greet } from '../people';
import { quietFirebase } from '../system/firebase';

for (const system of ['android', 'ios'] as const) {
  test(`the app starts on ${system}`, async ({ start }) => {
    const phone = await start({ system });
    await greet(phone);
    expect(phone.done).toContain('hides the start picture');
    await phone.tap('More');
    await phone.sees('Version');
    await phone.tap('Home');
    await phone.sees('Guardian Account');
    // The rest needs Android's Back button, which has nothing left to close on the first tab and
    // so leaves the app.
    if (system === 'ios') return;
    await phone.back();
    await expect.poll(() => phone.done).toContain('leaves the app');
  });
}

test('the app of a real school starts, and calls Firebase as its library wants it', async ({ start }) => {
  const phone = await start({ app: 'real-phone', modules: quietFirebase });
  await greet(phone);
  // The order of these calls doesn't matter, as each is looked for in the whole record.
  for (const call of [
    'RNFBAuthModule.signInWithEmailAndPassword',
    'RNFBFirestoreCollectionModule.collectionOnSnapshot',
    'RNFBDatabaseQueryModule.on',
    'RNFBMessagingModule.subscribeToTopic',
  ])
    await expect.poll(() => phone.done).toContain(call);
});
