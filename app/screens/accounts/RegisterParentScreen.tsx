import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { logFailure } from '@/foundation/log';
import type { Campus } from '@/foundation/records';
import { isOrva } from '@/foundation/schoolFlavours';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';
import { useIsMounted } from '@/ui/useIsMounted';
import { parentPhone } from './parentPhone';
import { RegisterParentView } from './RegisterParentView';

const school = isOrva ? 'orva' : 'kestavin';

export default observer(function RegisterParentScreen() {
  const navigation = useAppNavigation();
  const { auth, parent, student } = useStores();
  const [firstName, setFirstName] = useState('');
  const [lastName, setLastName] = useState('');
  const [typedPhone, setTypedPhone] = useState('');
  const [campus, setCampus] = useState<Campus | null>(null);
  const [loadingExistPhone, setLoadingExistPhone] = useState(false);
  const isOpen = useIsMounted();

  async function goOn() {
    if (!campus || ![firstName, lastName, typedPhone].every((text) => text.trim())) {
      return refuse(strings(school), strings('pleaseEnterTheCorrectInfo'));
    }
    const phone = parentPhone(typedPhone);
    if (!phone) return alert('Invalid Phone Number', 'please insert valid phone number. ex: 012 345 678');
    setLoadingExistPhone(true);
    const isKnown = await parent.hasParent(phone).catch((error) => logFailure('phone of a parent', error));
    setLoadingExistPhone(false);
    // Whoever went back in the meantime is elsewhere by now.
    if (!isOpen.current) return;
    if (isKnown === undefined) return alert(strings(school), strings('noConnection'));
    if (isKnown) return alert('This number has been recognized.');

    const doc = { first_name: firstName, last_name: lastName, kh_first_name: '', kh_last_name: '', campus, phone };
    const choosePassword = () => navigation.navigate('CONFIRM_PASSWORD', { doc });
    if (!student.uid) return choosePassword();
    alert('You will be signed out from your current account', 'Do you want to continue ?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'OK', onPress: choosePassword },
    ]);
  }

  return (
    <RegisterParentView
      language={auth.language}
      firstName={firstName}
      lastName={lastName}
      phone={typedPhone}
      campus={campus}
      busy={loadingExistPhone || parent.loadingCreatingParent}
      onFirstName={setFirstName}
      onLastName={setLastName}
      onPhone={setTypedPhone}
      onCampus={() => navigation.navigate('SCHOOL_PROGRAM', { selectType: 'CAMPUS', onSelectedCampus: setCampus })}
      onNext={goOn}
      onBack={navigation.goBack}
    />
  );
});
