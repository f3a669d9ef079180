import { fireEvent, render, screen } from '@testing-library/react-native';
import { LANGUAGES } from '@/foundation/tables/commonTables';
import { LanguageChooser } from './LanguageChooser';

test('the language in force is marked, and can be chosen like the other', async () => {
  const choose = jest.fn();
  const open = jest.fn();
  await render(
    <LanguageChooser isShowModalLanguage language="kh" onOpenChooseLanguage={open} onChooseLanguage={choose} />,
  );
  const khmer = screen.getByRole('button', { name: /ភាសាខ្មែរ/ });
  expect(khmer).toBeSelected();
  expect(screen.getByRole('button', { name: /English/ })).not.toBeSelected();

  await fireEvent.press(khmer);
  expect(choose).toHaveBeenCalledWith(LANGUAGES[0]);
  await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(open).toHaveBeenCalledWith(false);
});
