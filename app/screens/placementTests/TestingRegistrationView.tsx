import { StyleSheet, View } from 'react-native';
import { mobileValidate, textIn } from '@/foundation/formatUtils';
import { KVT_SCHOOL, SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { Covered, Veil } from '@/ui/Covered';
import { Fields } from '@/ui/Fields';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Input } from '@/ui/Input';
import { LottieLoader } from '@/ui/LottieLoader';
import { Message } from '@/ui/Message';
import { Page } from '@/ui/Page';
import { PickedField } from '@/ui/PickedField';
import { Text } from '@/ui/Text';
import type { Form } from '@/ui/useForm';
import { useIsOffline } from '@/ui/useIsOffline';
import { CampusCard } from '@/views/CampusCard';
import { PhoneField } from '@/views/PhoneField';
import { BirthDateField } from './BirthDateField';
import { GenderField } from './GenderField';
import { needsLevel, type TestingForm } from './testingForm';

interface Props {
  language: Language;
  form: Form<TestingForm>;
  /** Whether this school's app takes registrations. */
  isOpen: boolean;
  loading: boolean;
  /** It is still being checked whether the person has registered before. */
  isChecking: boolean;
  isRegistering: boolean;
  onCampus: () => void;
  onProgram: () => void;
  onLevel: () => void;
  onShift: () => void;
  onViewCampus: () => void;
  onRegister: () => Promise<void>;
  onBack: () => void;
}

export function TestingRegistrationView({ isOpen, loading, isChecking, isRegistering, ...rest }: Props) {
  const { onRegister, onBack } = rest;
  const isOffline = useIsOffline();
  const bar = <TitleHeaderBar goBack={onBack} noBorder />;
  if (loading) return <LottieLoader />;
  if (!isOpen) {
    return (
      <Page bar={bar}>
        <Message text={strings('registrationClosed')} />
      </Page>
    );
  }
  const isBusy = isChecking || isRegistering;
  return (
    <Page
      bar={bar}
      footer={
        <>
          {isOffline && (
            <Text kind="note" role="alert" style={styles.line}>
              {strings(isRegistering ? 'registrationWaits' : 'noConnection')}
            </Text>
          )}
          <Button
            title={strings('registerNow')}
            icon="arrow-right"
            busy={isBusy}
            disabled={isBusy}
            onPress={onRegister}
          />
        </>
      }
    >
      <Headline />
      <Covered by={isRegistering && <Veil />} style={null}>
        <View style={styles.form}>
          <Rows {...rest} />
        </View>
      </Covered>
    </Page>
  );
}

function Headline() {
  const isKvt = SCHOOL.key === KVT_SCHOOL.key;
  return (
    <View style={styles.headline}>
      <Text kind="heading">{strings('welcomeTo')}</Text>
      <Text kind="title" level={1} color={ACCENT}>
        {`${strings(isKvt ? 'kestavin' : 'orva')}!`}
      </Text>
      <Text kind="heading">{strings('registerPlacementTest')}</Text>
      <Text kind="note">{strings(isKvt ? 'registerTestMessage' : 'registerTestMessageORVA')}</Text>
    </View>
  );
}

type RowsProps = Omit<Props, 'isOpen' | 'loading' | 'isChecking' | 'isRegistering'>;

function Rows({ language, form, ...on }: RowsProps) {
  const { values, errors, text } = form;
  const { campus, program, level, shift } = values;
  return (
    <>
      {/* Enter must not lead on to the remark, past the rows between. */}
      <Fields>
        <Input kind="name" label={strings('khmerLastName')} {...text('khLastName')} />
        <Input kind="name" label={strings('khmerFirstName')} {...text('khFirstName')} />
        <Input kind="name" label={strings('latinLastName')} {...text('lastName')} />
        <Input kind="name" label={strings('latinFirstName')} {...text('firstName')} />
        <GenderField language={language} value={values.gender} onPick={(gender) => form.change({ gender })} />
        <PhoneField {...text('phoneNumber')} isIncomplete={!mobileValidate(values.phoneNumber)} />
      </Fields>
      <BirthDateField form={form} />
      <Text kind="note">{strings('under6')}</Text>

      <Text kind="heading" level={2} style={styles.section}>
        {strings('campusAndProgram')}
      </Text>
      <PickedField
        label={strings('campus')}
        value={textIn(language, campus)}
        error={errors.campus}
        onPress={on.onCampus}
      />
      <PickedField
        label={strings('program')}
        value={textIn(language, program)}
        error={errors.program}
        onPress={on.onProgram}
      />
      {needsLevel(program) && (
        <PickedField label={strings('level')} value={level?.name} error={errors.level} onPress={on.onLevel} />
      )}
      <PickedField label={strings('shift')} value={textIn(language, shift)} error={errors.shift} onPress={on.onShift} />
      <Input multiline optional label={strings('remark')} {...text('remark')} />
      {campus && <CampusCard campus={campus} colors={THEME.KESTA_GRADIENT_4} onPress={on.onViewCampus} />}
    </>
  );
}

const styles = StyleSheet.create({
  headline: { gap: 2, paddingBottom: 8 },
  form: { gap: 12 },
  section: { marginTop: 12 },
  line: { textAlign: 'center', paddingBottom: 8 },
});
