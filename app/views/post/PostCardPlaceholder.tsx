import { Fading, Row, Shape } from '@/ui/placeholders/shapes';
import { Section } from '../Section';

/** For a post whose files are being read. */
export const PostCardPlaceholder = () => (
  <Fading>
    <Section>
      <Row lines={['30%', '20%']} style={{ gap: 12 }} />
      {[1, 2, 3].map((line) => (
        <Shape key={line} height={10} />
      ))}
      <Shape height={150} />
    </Section>
  </Fading>
);
