import { type ComponentRef, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Campus } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { ArrowButton } from './ArrowButton';

interface Props {
  language: Language;
  firstName: string;
  lastName: string;
  phone: string;
  campus: Campus | null;
  busy: boolean;
  onFirstName: (name: string) => void;
  onLastName: (name: string) => void;
  onPhone: (phone: string) => void;
  onCampus: () => void;
  onNext: () => Promise<void>;
  onBack: () => void;
}

export function RegisterParentView({ language, firstName, lastName, phone, campus, busy, ...act }: Props) {
  const firstNameField = useRef<ComponentRef<typeof Input>>(null);
  const campusName = language === 'en' ? campus?.name : campus?.khName;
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
      <Input
        kind="name"
        label={strings('lastName')}
        value={lastName}
        onChange={act.onLastName}
        enterKeyHint="next"
        onSubmitEditing={() => firstNameField.current?.focus()}
      />
      <Input
        ref={firstNameField}
        kind="name"
        label={strings('firstName')}
        value={firstName}
        onChange={act.onFirstName}
        enterKeyHint="next"
      />
      <View style={styles.section}>
        <Text kind="label">{strings('campus')}</Text>
        <Card onPress={act.onCampus} style={styles.field}>
          <Text>{strings('campus')}</Text>
          <Text
            kind={campus ? 'strong' : 'body'}
            color={campus ? THEME.TEXT : THEME.SUB_TEXT}
            numberOfLines={1}
            style={styles.value}
          >
            {campus ? campusName || campus.name : strings('required')}
          </Text>
          <Icon name="chevron-right" color={THEME.SUB_TEXT} />
        </Card>
      </View>
      <View style={styles.section}>
        <Text kind="label">{strings('phoneNumber')}</Text>
        <View style={styles.row}>
          <View style={styles.country}>
            <Picture source={THEME.FLAG} size={26} />
            <Icon name="chevron-down" size={16} color={THEME.SUB_TEXT} />
            <Text>+855</Text>
          </View>
          <Input
            kind="phone"
            name={strings('phoneNumber')}
            placeholder="010 123456"
            value={phone}
            onChange={act.onPhone}
            enterKeyHint="next"
            onSubmitEditing={busy ? undefined : () => void act.onNext()}
            style={styles.grow}
          />
        </View>
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  grow: { flex: 1 },
  section: { gap: 6 },
  field: { minHeight: 50, paddingVertical: 8, borderRadius: THEME.CARD_RADIUS, borderColor: THEME.BORDER_LIGHT_COLOR },
  value: { flex: 1, textAlign: 'right' },
  country: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
