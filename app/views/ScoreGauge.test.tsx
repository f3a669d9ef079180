import { render, screen } from '@testing-library/react-native';
import { ScoreGauge } from './ScoreGauge';

const drawn = () => JSON.stringify(screen.toJSON());

test.each([
  ['an empty ring', 0, 10, 0, '0'],
  ['half of it', 5, 10, 90, '5'],
  ['all of it', 10, 10, 180, '10'],
  ['a score with all its decimals', 2.5 / 2, 10, 22.5, '1.25'],
  ['all of it where the points are unknown', 3, undefined, 180, '3'],
])('%s', async (_what, valueBack, totalPoint, turn, score) => {
  await render(<ScoreGauge valueBack={valueBack} totalPoint={totalPoint} />);
  expect(drawn()).toContain(`"rotate":"${turn}deg"`);
  expect(screen.getByText(score)).toBeTruthy();
  expect(screen.queryByRole('button')).toBeNull();
});
