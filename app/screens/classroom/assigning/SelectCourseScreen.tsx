import { ModalHeader } from '@/ui/headers/ModalHeader';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';

/** No button opens this page yet, and there are no courses to choose from. */
export default function SelectCourseScreen() {
  const { goBack } = useAppNavigation();
  return <Page bar={<ModalHeader onPress={goBack} />}>{null}</Page>;
}
