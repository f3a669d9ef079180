import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Keyboard } from 'react-native';
import { ageFromDateOfBirthday } from '@/foundation/appHelpers';
import { toDateCalendar } from '@/foundation/formatUtils';
import type { TestingRegistrationInput } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { holdPhoneUpright } from '@/platform/orientation';
import { settings } from '@/settings';
import { type Stores, useStores } from '@/stores';
import { registerOnlineTesting } from '@/stores/placementTest/testRegistration';
import { rootNavigation, useAppNavigation } from '@/ui/navigation';
import { refuse } from '@/ui/refuse';
import { useForm } from '@/ui/useForm';
import { completed, emptyForm, errorsOf, needsLevel } from './testingForm';
import { TestingRegistrationView } from './TestingRegistrationView';
import { useTesterCheck } from './useTesterCheck';

/** Opens the test even if the form was closed meanwhile, since this device is then signed in as the applicant. */
const register = (stores: Stores, input: TestingRegistrationInput) =>
  registerOnlineTesting(stores, input, rootNavigation, (isRegistered) => {
    if (!isRegistered) return alert(strings('kestavin'), 'Please try again or contact for support.');
    // The store holds the new registration, which can't be read while the line is broken.
    rootNavigation.replaceFrom(['TESTING'], 'PLACE_MENT_TEST_INFO');
  });

export default observer(function TestingRegistrationScreen() {
  const navigation = useAppNavigation();
  const stores = useStores();
  const { auth, student, testing } = stores;
  const isChecking = useTesterCheck();
  const form = useForm(emptyForm, 'TESTING');
  const { values, change } = form;

  useEffect(holdPhoneUpright, []);

  async function submit() {
    const errors = errorsOf(values);
    form.mark(errors);
    const input = completed(values);
    if (!input) {
      const isNumberWrong = typeof errors.phoneNumber === 'string' && Object.keys(errors).length === 1;
      // The apps of all schools show this name here.
      return refuse(
        strings('kestavin'),
        strings(isNumberWrong ? 'pleaseEnterCorrectPhone' : 'pleaseFillInAllYourInformation'),
      );
    }
    Keyboard.dismiss();
    // The registration signs out the current person.
    await student.askToLeave({ title: strings('kestavin'), isForLossOnly: true }, () => void register(stores, input));
  }

  // Each choice clears the ones below it, which depend on it.
  const pickCampus = () =>
    navigation.navigate('SCHOOL_PROGRAM', {
      selectType: 'CAMPUS',
      onSelectedCampus: (campus) => change({ campus, program: null, level: null, shift: null }),
    });

  function pickProgram() {
    if (!values.campus) return alert(strings('pleaseChooseCampusFirst'));
    navigation.navigate('SCHOOL_PROGRAM', {
      selectType: 'PROGRAM',
      selectedCampus: values.campus,
      age: ageFromDateOfBirthday(toDateCalendar(values.birthDate)),
      onSelectedCampus: (program) => change({ program, level: null, shift: null }),
    });
  }

  function pickLevel() {
    const { campus, program } = values;
    if (!campus || !program) return;
    navigation.navigate('SCHOOL_PROGRAM', {
      selectType: 'LEVEL',
      campus,
      program,
      onSelectedCampus: (level) => change({ level, shift: null }),
    });
  }

  function pickShift() {
    if (!values.program) return alert(strings('pleaseChooseProgramFirst'));
    if (needsLevel(values.program) && !values.level) return alert(strings('pleaseChooseLevel'));
    navigation.navigate('SCHOOL_PROGRAM', { selectType: 'SHIFT', onSelectedCampus: (shift) => change({ shift }) });
  }

  return (
    <TestingRegistrationView
      language={auth.language}
      form={form}
      isOpen={!!settings.testingPassword}
      loading={testing.loading}
      isChecking={isChecking}
      isRegistering={testing.process}
      onCampus={pickCampus}
      onProgram={pickProgram}
      onLevel={pickLevel}
      onShift={pickShift}
      onViewCampus={() => values.campus && navigation.navigate('VIEW_CAMPUS', { data: values.campus })}
      onRegister={submit}
      onBack={navigation.goBack}
    />
  );
});
