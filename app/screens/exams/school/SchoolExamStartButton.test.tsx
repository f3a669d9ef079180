/*
 * Renders the button once for each row of a table and finds it by role, title and disabled state
 * together, so a row fails on wrong wording as well as on a wrong ability to press.
 */
import { render, screen } from '@testing-library/react-native';
import { SchoolExamStartButton } from './SchoolExamStartButton';

/**
 * The given state is spread after the defaults, so a row names only what differs from an exam that
 * can be started.
 */
const button = (state: object) => (
  <SchoolExamStartButton
    loading={false}
    completed={false}
    expired={false}
    inRange
    name="Exam"
    {...state}
    onStart={() => {}}
  />
);

test.each([
  ['takes a press', {}, 'Exam', true],
  ['takes none before all is known', { loading: true }, 'Exam', false],
  ['takes none before the exam', { inRange: false }, 'Exam is not yet started', false],
  ['takes none after it', { inRange: false, expired: true }, 'Expired', false],
  ['takes none when it is done', { completed: true }, 'Done', false],
])('%s', async (_what, state, name, isEnabled) => {
  await render(button(state));
  expect(screen.getByRole('button', { name, disabled: !isEnabled })).toBeTruthy();
});
