import { ModalHeader } from '@/ui/headers/ModalHeader';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';

/** Nothing leads here yet, and there is nothing to choose. */
export default function SelectCourseScreen() {
  const { goBack } = useAppNavigation();
  return <Page bar={<ModalHeader onPress={goBack} />}>{null}</Page>;
}
