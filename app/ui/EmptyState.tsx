import { type AnimationFile, LottieAnimations } from '@/foundation/animations';
import { type Language, strings } from '@/foundation/translator';
import { Message } from './Message';

interface Props {
  title?: string;
  note?: string;
  /** One of `LottieAnimations`. It plays once. */
  lottie?: AnimationFile;
  language?: Language;
}

/** Shown in place of an empty list. */
export const EmptyState = ({ title, note, lottie = LottieAnimations.EMPTYBOX, language }: Props) => (
  <Message
    text={title || strings('noContent')}
    note={note || strings('ShareLessonsClassmates')}
    animation={lottie}
    language={language}
  />
);
