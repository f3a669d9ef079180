import { View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Icon } from '@/ui/Icon';

/** Tells whether an answer is right. */
export const Verdict = ({ isRight }: { isRight: boolean }) => (
  <View accessible role="img" aria-label={strings(isRight ? 'rightAnswer' : 'wrongAnswer')}>
    <Icon name={isRight ? 'check' : 'x'} color={isRight ? THEME.COLOR_CORRECT : THEME.COLOR_WRONG} />
  </View>
);
