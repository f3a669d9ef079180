/*
 * Connects the language chooser to the stores and tells the parent through onClose whether a
 * language was picked.
 */
import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { rootNavigation } from '@/ui/navigation';
import { LanguageChooser } from '@/views/LanguageChooser';

interface Props {
  open: boolean;
  onClose: (hasChosen: boolean) => void;
}

/** Asks for the language if none was chosen yet. */
export const FirstLanguage = observer(function FirstLanguage({ open, onClose }: Props) {
  const { auth, student } = useStores();
  return (
    <LanguageChooser
      isShowModalLanguage={open}
      language={auth.language}
      onOpenChooseLanguage={() => onClose(false)}
      onChooseLanguage={(language) => {
        // The teacher account is checked first, so a student record with both accounts gives 1,
        // not 2.
        const kind = student.teacherAccount ? 1 : student.parentAccount ? 2 : 0;
        // Closes before saving, and saving is not awaited, so the dialog does not wait for it.
        onClose(true);
        void auth.saveLanguage(language, student.uid, kind, rootNavigation);
      }}
    />
  );
});
