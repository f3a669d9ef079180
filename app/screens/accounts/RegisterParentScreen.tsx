/*
 * Takes the details of a new parent and leads on to the page for choosing a password, without
 * creating the account here. A press on next checks the fields, normalises the phone and asks the
 * parent store whether that number is already in use. Someone who is signed in must first agree to
 * leave the current account. The details travel to the next page as the route parameter doc.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { parentPhone } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import { isOrva } from '@/foundation/schoolFlavours';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';
import { useForm } from '@/ui/useForm';
import { useIsMounted } from '@/ui/useIsMounted';
import { type ParentForm, RegisterParentView } from './RegisterParentView';

const empty: ParentForm = { lastName: '', firstName: '', phone: '', campus: null };
/**
 * A translation key, used for the titles of the messages below.
 */
const school = isOrva ? 'orva' : 'kestavin';

export default observer(function RegisterParentScreen() {
  const navigation = useAppNavigation();
  const { auth, parent, student } = useStores();
  const form = useForm<ParentForm>(empty, 'REGISTER_PARENT');
  const [isChecking, setChecking] = useState(false);
  const isOpen = useIsMounted();

  async function goOn() {
    const { phone: typed, campus } = form.values;
    // Phones put a blank behind a word.
    const [lastName, firstName] = [form.values.lastName.trim(), form.values.firstName.trim()];
    if (!campus || !lastName || !firstName || !typed.trim()) {
      return refuse(strings(school), strings('pleaseEnterTheCorrectInfo'));
    }
    // Both the lookup and the new record use this normalised number, so the check covers exactly
    // the text that is passed on.
    const phone = parentPhone(typed);
    if (!phone) return alert('Invalid Phone Number', 'please insert valid phone number. ex: 012 345 678');
    const isKnown = await parent.hasParent(phone).catch((error) => logFailure('phone of a parent', error));
    // The person may have gone back in the meantime.
    if (!isOpen.current) return;
    // Has to be told apart from false. A failed lookup taken for "not known" would let a number
    // that is already in use go on to the password page.
    if (isKnown === undefined) return alert(strings(school), strings('noConnection'));
    if (isKnown) return alert('This number has been recognized.');

    const doc = { first_name: firstName, last_name: lastName, kh_first_name: '', kh_last_name: '', campus, phone };
    const choosePassword = () => navigation.navigate('CONFIRM_PASSWORD', { doc });
    // Nobody is signed in, so there is no account to leave and no question to ask.
    if (!student.uid) return choosePassword();
    const title = 'You will be signed out from your current account';
    await student.askToLeave({ title, text: 'Do you want to continue ?', no: 'Cancel', yes: 'OK' }, choosePassword);
  }

  // Keeps the page busy until goOn has settled. The finally clears the flag after a refusal or an
  // error as well, so the form can be used again.
  function next() {
    setChecking(true);
    return goOn().finally(() => setChecking(false));
  }

  const pickCampus = () =>
    navigation.navigate('SCHOOL_PROGRAM', {
      selectType: 'CAMPUS',
      // Changes the campus alone and leaves the names and phone as typed.
      onSelectedCampus: (campus) => form.change({ campus }),
    });
  return (
    <RegisterParentView
      language={auth.language}
      form={form}
      busy={isChecking || parent.loadingCreatingParent}
      onCampus={pickCampus}
      onNext={next}
      onBack={navigation.goBack}
    />
  );
});
