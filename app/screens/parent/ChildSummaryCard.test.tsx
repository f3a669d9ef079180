/*
 * Checks that ChildSummaryCard shows `Unknown` in place of a class name when the stored class has
 * a key but no name.
 */
import { render, screen } from '@testing-library/react-native';
import { put } from '@/stores/testKit';
import { ChildSummaryCard } from './ChildSummaryCard';

const nothing = () => {};

test('a child whose class has no name yet', async () => {
  const program_academic = { key: 'general', admissionKey: 'admission' };
  await put({ 'students/child': { key: 'child', full_name: 'Sovann Rithy', program_academic, general: { key: 'b' } } });
  await render(<ChildSummaryCard childKey="child" onGrades={nothing} onContinue={nothing} onFollow={nothing} />);
  // Waits for the profile first, because the card starts as a placeholder without any text.
  await screen.findByText('Sovann Rithy');
  expect(screen.getByText('Unknown')).toBeTruthy();
});
