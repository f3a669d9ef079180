import { fireEvent, render, screen } from '@testing-library/react-native';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { SchoolCreditsFooter } from './SchoolCreditsFooter';

test('tells the school’s rights and the version, and what else is asked for', async () => {
  const contact = jest.fn();
  await render(<SchoolCreditsFooter hideKnownBy />);
  expect(screen.getByText('© Larimond School. All rights reserved.')).toBeTruthy();
  expect(screen.getByText('Version 1.0.0')).toBeTruthy();
  for (const role of ['img', 'button', 'link'] as const) expect(screen.queryByRole(role)).toBeNull();

  await screen.rerender(<SchoolCreditsFooter onContact={contact} showPoweredBy />);
  await fireEvent.press(screen.getByRole('button', { name: /Contact us for more information/ }));
  expect(contact).toHaveBeenCalledTimes(1);
  expect(screen.getByRole('link', { name: /Trevolk/ })).toBeTruthy();
});

test.each([
  ['lrd_school', 2],
  ['orva_school', 3],
] as const)('%s shows %i emblems', async (key, emblems) => {
  jest.replaceProperty(SCHOOL, 'key', key);
  await render(<SchoolCreditsFooter />);
  expect(screen.getAllByRole('img')).toHaveLength(emblems);
});
