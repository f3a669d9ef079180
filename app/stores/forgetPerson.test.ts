import { createStores } from '.';
import { BookStore } from './library';
import { forgetPerson } from './forgetPerson';

test('nothing of a person stays in any store', () => {
  const stores = createStores();
  const fresh = createStores();
  stores.location.campus = { key: 'c' };
  stores.auth.phone = '12345678';
  stores.parent.schedules = [{ key: 's' }];
  forgetPerson(stores);
  expect([stores.location.campus, stores.auth.phone, stores.parent.schedules]).toEqual([null, '', []]);
  expect(stores.student.account).toEqual(fresh.student.account);
});

test('a tab that stays keeps its store', () => {
  const stores = createStores();
  const book = (stores.book = new BookStore(stores));
  forgetPerson(stores);
  expect(stores.book).toBe(book);
});
