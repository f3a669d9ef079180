import { Card } from '../Card';
import { Fading, Row } from './shapes';

/** Stands for a `Card` whose picture and two lines are on their way. */
export const CardPlaceholder = () => (
  <Fading>
    <Card>
      <Row lines={['55%', '35%']} style={{ flex: 1, alignItems: 'center', gap: 14 }} />
    </Card>
  </Fading>
);
