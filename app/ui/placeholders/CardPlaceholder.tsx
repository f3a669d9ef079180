import { Card } from '../Card';
import { Fading, Row } from './shapes';

/** For a `Card` with a picture and two lines. */
export const CardPlaceholder = () => (
  <Fading>
    <Card>
      <Row lines={['55%', '35%']} style={{ flex: 1, alignItems: 'center', gap: 14 }} />
    </Card>
  </Fading>
);
