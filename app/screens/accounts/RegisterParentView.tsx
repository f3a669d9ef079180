/*
 * Draws the form for registering a parent: two names, a campus and a phone, with the memo and the
 * next arrow in the footer. The values live in the form object from the screen, and each text
 * field is bound to it by its name through form.text. The campus is a record and not text, so a
 * press on its field calls onCampus to have one picked elsewhere.
 */
import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { Campus } from '@/foundation/records';
import { type Language, strings } from '@/foundation/translator';
import { Fields } from '@/ui/Fields';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { PickedField } from '@/ui/PickedField';
import { Text } from '@/ui/Text';
import type { Form } from '@/ui/useForm';
import { PhoneField } from '@/views/PhoneField';
import { ArrowButton } from './ArrowButton';

export interface ParentForm {
  lastName: string;
  firstName: string;
  phone: string;
  /**
   * Null until one is picked; the screen refuses to go on without it.
   */
  campus: Campus | null;
}

interface Props {
  language: Language;
  form: Form<ParentForm>;
  /**
   * While true, Fields gets no onEnd, so finishing the last field can't start a second check
   * beside the running one.
   */
  busy: boolean;
  onCampus: () => void;
  onNext: () => Promise<void>;
  onBack: () => void;
}

export function RegisterParentView({ language, form, busy, ...act }: Props) {
  const { campus } = form.values;
  return (
    <Page
      bar={<TitleHeaderBar title={strings('registerParent')} language={language} goBack={act.onBack} />}
      footer={
        <View style={styles.row}>
          <Text kind="note" style={styles.grow}>
            {strings('parentAccountMemo')}
          </Text>
          <ArrowButton size={60} busy={busy} onPress={act.onNext} />
        </View>
      }
    >
      <Fields onEnd={busy ? undefined : act.onNext}>
        <Input kind="name" label={strings('lastName')} {...form.text('lastName')} />
        <Input kind="name" label={strings('firstName')} {...form.text('firstName')} />
        <PickedField label={strings('campus')} value={campus && textIn(language, campus)} onPress={act.onCampus} />
        <View style={styles.section}>
          <Text kind="label">{strings('phoneNumber')}</Text>
          <PhoneField {...form.text('phone')} />
        </View>
      </Fields>
    </Page>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  grow: { flex: 1 },
  section: { gap: 6 },
});
